import { known } from '../../demo/seed/known'
import type { Who } from '../support/session'

/** The query that each page needs to show something, as other pages use it. */
export const queries: Record<string, Record<string, string | number>> = {
  '/pages/index/preview': { id: 1 },
  '/pages/index/topic': { id: 3 },
  '/pages/public/codeLogin': { u: 'a1B2-c3D4' },
  '/standard/product/detail': known.goods.memberLimited,
  '/standard/product/evaluation': known.goods.withReviews,
  '/standard/product/video': { video_url: '/video/camera.mp4' },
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
  '/extra/tshou/goods/detail': known.goods.withTwoSpecs,
  '/extra/tshou/mShop/shareShop': { u: 'OA==' },
  '/extra/tshou/comProblem/comList': { categoryId: 2 },
  '/extra/tshou/comProblem/comDetail': { problemId: 21 },
  '/extra/tshou/user/vip': { curvip: 2, curNum: 12 },
  '/extra/o2o/store/index': { storeId: known.stores.atTheCentre },
  '/extra/o2o/store/goods': { storeId: known.stores.nearby },
  '/extra/live/livePlayApp': { live_id: known.lives.onAir },
  '/extra/svideo/svideoRecTopic': { theme_id: 1, title: '夏日露营指南' },
  '/extra/svideo/svideoAuthorList': { search_name: '小' },
  '/extra/live/liveAuthorList': { search_name: '小' },
  '/extra/map/appMap': { lat: 30.274, lon: 120.155 },
  '/extra/nearby/voucher': { orderSn: known.orders.pickupToFetch },
  '/extra/svideo/videoPlayApp': { video_id: known.works.video },
  '/extra/graphic/graphicDetail': { video_id: known.works.article },
  '/standard/lottery/detail': { drawId: known.draws.grid },
  '/standard/lottery/lotRec': { drawId: known.draws.grid },
  '/subcontracting/order/detail': { orderSn: known.orders.riderDelivering },
  '/subcontracting/order/riderMap': { orderSn: known.orders.riderDelivering },
  '/subcontracting/order/confirmOrder': { ifcart: 2, isVG: 1, numbers: 1, ...known.goods.plain },
  '/vendor/order/orderDetail': { orderSn: known.sellerOrders.toShip },
  '/vendor/order/delivery': { orderSn: known.sellerOrders.toShipInParts },
  '/vendor/order/lookLogistics': { orderSn: known.sellerOrders.partlyShipped },
  '/vendor/order/afSaleDetail': { afsSn: known.sellerAfterSales.returnOnItsWay },
  '/pages/balance/add': { type: 'ALIPAY' },
  '/pages/balance/outputInfo': { cashId: 503 },
  '/subcontracting/recharge/detail': { rechargeId: 702 },
  '/subcontracting/invoice/issueAnInvoice': { type: 2, orderSn: known.orders.completed },
  '/subcontracting/invoice/invoiceIssued': { orderId: 1056, orderSn: known.orders.invoiceIssued },
  '/subcontracting/invoice/invoiceIssuedInfo': { invoiceId: 103 },
  '/subcontracting/invoice/history': { orderId: 1056 },
  '/subcontracting/order/publishEvaluation': { orderSn: known.orders.completed },
  '/vendor/order/detail': { orderSn: known.sellerOrders.toStockUp },
  '/vendor/chat/detail': { memberId: 1 },
  '/vendor/notice/notice': { tplType: 'seller_order_news' },
  '/vendor/bill/detail': { billId: 100201 },
}

const home = '/pages/index/index'
const mine = '/pages/user/user'
/** Pages that may redirect, mostly because the previous page hasn't prepared any data for them. The value is the page to which they redirect. */
const leadsOn: Record<string, string> = {
  '/pages/index/guidePage': home,
  '/pages/public/appUpdate': home,
  '/pages/user/followTransfer': '/pages/user/articlePromotion',
  '/standard/super/tradeSuccess': home,
  '/subcontracting/order/detail': home,
  '/vendor/goods/search': '/vendor/goods/list',
  '/vendor/order/agreeReturn': home,
  '/vendor/switch/settleIdentity': mine,
  '/vendor/switch/settleLicense': mine,
  '/vendor/switch/settleOperate': mine,
  '/vendor/switch/settleShop': mine,
}

/** Pages on which the user may be after opening `path`. */
export const endsOf = (path: string, who?: Who) => {
  // The promoters' pages ask for the login themselves.
  if (!who && path.startsWith('/extra/tshou/')) return [path, '/pages/public/login']
  const next = leadsOn[path]
  // Sellers are redirected to their own first page in place of the buyers' pages.
  return [path, who === 'seller' && next?.startsWith('/pages/') ? '/vendor/index/storeIndex' : next]
}

/** Pages that may be empty: they only show data prepared by the page before them, or an external page. */
export const mayBeEmpty = ['/pages/user/followTransfer', '/pages/user/articlePromotion', '/pages/index/skip_to', '/pages/public/appUpdate', '/standard/refund/refundDetail', '/standard/refund/progressDetail', '/subcontracting/order/publishEvaluation']
