import type { AfterSaleState, RefundType } from '@/api/afterSale'
import type { AfsButton, DeliverFilter, DeliverMethod, DeliverType, EffectiveState, OrderState, OrderType, RiderState, StockState } from '@/api/business'
import type { LogisticsTrace, RiderTrack } from '@/api/delivery'
import type { GoodsKind, Id, Money, PromotionType, ShopType } from '@/api/goods'
import type { InvoiceFields } from '@/api/invoice'
import type { Paged, PageQuery } from '@/api/paged'
import type { BusinessHours } from '@/api/seller'
import type { ExpressCompany } from '@/api/system'
import { act, ask, askList } from '@/utils/request'
import type { GoodsSource } from './codes/sellerGoods'

/** Fields shared by the rows of the store's list and the order details. */
export interface SellerOrder {
  orderSn: string
  createTime?: string
  orderState?: OrderState
  orderStateValue?: string
  orderType?: OrderType
  deliverMethod?: DeliverMethod
  shopType?: ShopType
  isVirtualGoods?: GoodsKind
  riderState?: RiderState
  riderStateValue?: string
  stockState?: StockState
  stockStateValue?: string
  /** 1: delivered by the store's own staff. */
  isSelfDelivery?: number
  /** 0: can be shipped. */
  lockState?: number
  isShowCancelButton?: boolean
  /** Missing means true. */
  isShowDeliverButton?: boolean
  /** True if an ordinary store has to prepare the goods before pickup. Not set for same-city stores. */
  pickup?: boolean
  pickupTime?: string
  refuseReason?: string
  refuseRemark?: string
  orderReserveList?: { reserveName: string, reserveValue?: string }[]
  /** Seconds until an unpaid order is cancelled, and the time of the cancellation. */
  remainTime?: number
  cancelTime?: string
  /** Amount for the goods, freight, and total. */
  moneyAmount?: Money
  expressFee?: Money
  orderAmount?: Money
  shippedNum?: number
  receiverName?: string
  receiverMobile?: string
  receiverAddress?: string
  /** Name and phone number of the person who delivers for the store. */
  deliverName?: string
  deliverMobile?: string
}

export interface SellerOrderProduct {
  productImage: string
  goodsName: string
  specValues?: string
  productShowPrice?: Money
  productNum?: number
  goodsSource?: GoodsSource
}

export interface SellerOrderRow extends SellerOrder {
  activityDiscountAmount?: Money
  finishTime?: string
  deliverType?: DeliverType
  expressName?: string
  expressNumber?: string
  orderProductListVOList?: SellerOrderProduct[]
}

/** Goods in a parcel, or still to be sent. */
export interface SellerPackedGoods { productImage: string, goodsName: string, specValues?: string, productPrice?: Money, deliverNum?: number }

/** `isStore`: a coupon of the store, not of the mall. */
export interface SellerPromotion { promotionType?: PromotionType, discount?: Money, isStore?: boolean, remark?: string }

export interface SellerOrderDetail extends SellerOrder {
  orderTypeValue?: string
  deliverType?: DeliverType
  riderInfo?: { riderName?: string, riderPhone?: string, logisticName?: string }
  /** Times of the steps that the order has gone through, the first step first. */
  orderLogs?: { logTime?: string }[]
  receiverAreaInfo?: string
  selfPickupPointInfo?: BusinessHours & { pointLogo?: string, pointName?: string, addressAll?: string, detailAddress?: string }
  /** Validity of a service that the buyer uses in the store. */
  effectiveState?: EffectiveState
  effectiveTime?: string
  expireTime?: string
  verifyLogList?: { logUserName?: string, logTime?: string, logContent?: string }[]
  orderProductList?: (SellerOrderProduct & { afsButton?: AfsButton, afsButtonValue?: string, afsSn?: string })[]
  goodsAmount?: Money
  /** Amounts before the store changed them. */
  originalOrderAmount?: Money
  originalExpressFee?: Money
  promotionInfo?: SellerPromotion[]
  orderNum?: number
  orderDeliverList?: { deliverId: Id, productInfoList?: SellerPackedGoods[] }[]
  orderDeliver?: { deliverId?: Id }
  /** 1: the buyer wants an invoice. */
  invoiceStatus?: number
  invoiceInfo?: InvoiceFields
  paymentName?: string
  orderRemark?: string
  storeRemark?: string
  star?: Id
}

/** Filters of the order list and the after-sale list. Each list supports some of them. */
export interface ListFilter {
  memberName?: string
  startTime?: string
  endTime?: string
  afsSn?: string
  state?: AfterSaleState
  deliverMethod?: DeliverFilter
}

export const sellerOrderList = (data: PageQuery & ListFilter & { orderState?: OrderState, keyword?: string }) =>
  ask<Paged<SellerOrderRow>>({ url: 'v3/business/seller/orderInfo/list', data })

export const sellerOrderDetail = (orderSn: string) =>
  ask<SellerOrderDetail>({ url: 'v3/business/seller/orderInfo/detail', data: { orderSn } })

export const updatePrice = (data: { orderSn: string, moneyAmount: Money, expressFee?: Money }) =>
  act({ url: 'v3/business/seller/orderInfo/updatePrice', data })

/** For virtual goods, only `orderSn` is needed. */
export interface Shipment {
  orderSn: string
  /** Order lines with their quantities, as "orderProductId-quantity": "11-2,12-1". */
  orderProductInfo?: string
  deliverType?: DeliverType
  expressId?: Id
  expressNumber?: string
  deliverName?: string
  deliverMobile?: string
}
/** Sending the request twice would ship the goods twice. */
export const deliverOrder = (data: Shipment) => act({ url: 'v3/business/seller/orderInfo/deliver', data })

export const stockUp = (orderSn: string) => act({ url: 'v3/business/seller/orderInfo/stockUp', data: { orderSn } })

export const callRider = (orderSn: string) => act({ url: 'v3/business/seller/orderInfo/callRider', data: { orderSn } })

export const selfDeliver = (data: { orderSn: string, name: string, mobile: string }) =>
  act({ url: 'v3/business/seller/orderInfo/selfDeliver', data })

export const cancelSellerOrder = (data: { orderSn: string, reasonId: Id, remark: string }) =>
  act({ url: 'v3/business/seller/orderInfo/cancel', data })

export const cancelReasons = () =>
  askList<{ reasonId: Id, content: string }>({ url: 'v3/system/seller/reason/list', data: { type: 108 } })

/** An order line with `deliverNum` pieces still to ship. */
export interface UnsentProduct extends SellerPackedGoods { orderProductId: Id, productNum?: number, shippedNum?: number }

export const unsentOrderProducts = (orderSn: string) =>
  askList<UnsentProduct>({ url: 'v3/business/seller/orderInfo/orderProductList', data: { orderSns: orderSn } })

/** Express companies that the store can use. */
export const expressCompanies = () =>
  ask<Paged<ExpressCompany>>({ url: 'v3/seller/seller/express/list', data: { expressState: 1, pageSize: 1000 } })

export const sellerMapTrack = (orderSn: string) => ask<RiderTrack | undefined>({ mayBeEmpty: true, url: 'v3/business/seller/orderInfo/mapTrack', data: { orderSn } })

export const sellerParcelTrace = (deliverId: Id) =>
  ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/seller/logistics/order/getTrace', data: { deliverId } })

/** Tracks goods that a buyer sends back. */
export const sellerReturnTrace = (afsSn: string) =>
  ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/seller/logistics/afs/getTrace', data: { afsSn } })

/** An after-sale request, as the store sees it. */
export interface SellerAfterSale {
  afsSn: string
  orderSn: string
  state?: AfterSaleState
  stateValue?: string
  returnType?: RefundType
  returnTypeValue?: string
  /** The store can't act on requests for a supplier's goods. */
  goodsSource?: GoodsSource
  applyTime?: string
  productImage: string
  goodsName: string
  specValues?: string
  productShowPrice?: Money
  returnNum?: number
  returnMoneyAmount?: Money
  applyReasonContent?: string
  afsDescription?: string
  applyImageList?: string[]
  memberName?: string
  /** The store's reason for refusing. */
  storeRemark?: string
  platformRemark?: string
  buyerExpressName?: string
  buyerExpressNumber?: string
  returnLogList?: { state: AfterSaleState, createTime: string }[]
}

export const sellerAfterSaleList = (data: PageQuery & ListFilter & { returnType: RefundType, orderSn?: string }) =>
  ask<Paged<SellerAfterSale>>({ url: 'v3/business/seller/after/sale/list', data })

export const sellerAfterSaleDetail = (afsSn: string) =>
  ask<SellerAfterSale>({ url: 'v3/business/seller/after/sale/detail', data: { afsSn } })

export const auditAfterSale = (data: { afsSn: string, isPass: boolean, remark?: string, storeAddressId?: Id }) =>
  act({ url: 'v3/business/seller/after/sale/audit', data })

/** Confirms that the goods are back, and agrees to the refund. */
export const confirmReceive = (afsSn: string) =>
  act({ url: 'v3/business/seller/after/sale/confirmReceive', data: { afsSn, isReceive: true } })

export interface ReturnAddress { addressId: Id, contactName?: string, telphone?: string, areaInfo?: string, address?: string }

export const returnAddresses = () =>
  ask<Paged<ReturnAddress>>({ url: 'v3/seller/seller/address/list', data: { pageSize: 10_000, type: 2 } })
