import { known } from '../../demo/seed/known'

/** What a page must be told to show something: the query that other pages open it with. */
export const queries: Record<string, Record<string, string | number>> = {
  '/pages/index/topic': { id: 3 },
  '/pages/public/codeLogin': { u: 'a1B2-c3D4' },
  '/standard/product/detail': known.goods.memberLimited,
  '/standard/product/evaluation': known.goods.withReviews,
  '/standard/product/video': { video_url: '/video/sample.mp4' },
  '/standard/refund/refundDetail': { afsSn: known.afterSales.toBeFetched },
  '/standard/refund/progressDetail': { afsSn: known.afterSales.returned },
  '/standard/logistics/logisticsBill': { afsSn: known.afterSales.toSendBack },
  '/standard/store/shopHomePage': { vid: known.stores.own },
  '/standard/store/storeIntroduction': { vid: known.stores.nearby },
  '/standard/store/productSearch': { vid: known.stores.own },
  '/standard/store/topic': { id: 1 },
  '/standard/logistics/lookLogistics': { orderSn: known.orders.partlyShipped },
  '/standard/rank/detail': { rankId: 601 },
  '/standard/chat/detail': { vid: known.stores.own },
  '/standard/point/product/detail': known.points.withSpecs,
  '/standard/point/product/confirm_order': { productId: known.points.withSpecs.productId, number: 1 },
  '/standard/point/search/good_list': { labelId: 1, type: 'more' },
  '/standard/point/order/detail': { orderSn: known.pointsOrders.toReceive },
  '/standard/point/order/lookLogistics': { orderSn: known.pointsOrders.toReceive },
  '/extra/o2o/store/index': { storeId: known.stores.atTheCentre },
  '/extra/o2o/store/goods': { storeId: known.stores.nearby },
  '/extra/map/appMap': { lat: 30.274, lon: 120.155 },
  '/extra/nearby/voucher': { orderSn: known.orders.pickupToFetch },
  '/subcontracting/order/detail': { orderSn: known.orders.riderDelivering },
  '/subcontracting/order/riderMap': { orderSn: known.orders.riderDelivering },
  '/subcontracting/order/confirmOrder': { ifcart: 2, isVG: 1, numbers: 1, ...known.goods.plain },
  '/pages/balance/add': { type: 'ALIPAY' },
  '/pages/balance/outputInfo': { cashId: 503 },
  '/subcontracting/recharge/detail': { rechargeId: 702 },
  '/subcontracting/invoice/issueAnInvoice': { type: 2, orderSn: known.orders.completed },
  '/subcontracting/invoice/invoiceIssued': { orderId: 1056, orderSn: known.orders.invoiceIssued },
  '/subcontracting/invoice/invoiceIssuedInfo': { invoiceId: 103 },
  '/subcontracting/invoice/history': { orderId: 1056 },
  '/subcontracting/order/publishEvaluation': { orderSn: known.orders.completed },
}

/** They show nothing but what the page before them has prepared, or somebody else's page. */
export const mayBeEmpty = ['/pages/user/followTransfer', '/pages/user/articlePromotion', '/pages/index/skip_to', '/pages/public/appUpdate', '/standard/refund/refundDetail', '/standard/refund/progressDetail', '/subcontracting/order/publishEvaluation']
