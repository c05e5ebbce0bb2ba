import type { OrderState } from '@/api/business'
import type { AfterSaleState } from '@/api/afterSale'
import type { LogisticsTrace, RiderTrack } from '@/api/delivery'
import type { Id, Money } from '@/api/goods'
import type { InvoiceFields } from '@/api/invoice'
import type { Paged, PageQuery } from '@/api/paged'
import type { BusinessHours } from '@/api/seller'
import type { ExpressCompany } from '@/api/system'
import { act, ask, askList } from '@/utils/request'

/** Fields shared by the rows of the store's list and the order details. */
export interface SellerOrder {
  orderSn: string
  createTime?: string
  /** 0 cancelled, 10 to pay, 15 to be accepted, 20 to ship, 30 to receive, 31 partly shipped, 40 completed, 50 closed. */
  orderState?: OrderState
  orderStateValue?: string
  /** 1 an ordinary order, 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
  orderType?: number
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliverMethod?: number
  /** 1 an ordinary store, 2 a same-city store. */
  shopType?: number
  /** 1 physical, 2 virtual. */
  isVirtualGoods?: number
  /** 0 no rider, 10 waiting for a rider, 20 rider on the way to the store, 30 at the store, 40 on the way to the buyer, 50 delivered. */
  riderState?: number
  riderStateValue?: string
  /** 1 being prepared, 2 ready. */
  stockState?: number
  stockStateValue?: string
  /** 1: delivered by the store's own staff. */
  isSelfDelivery?: number
  /** 0: can be shipped. */
  lockState?: number
  isShowCancelButton?: boolean
  /** Missing means true. */
  isShowDeliverButton?: boolean
  /** Ordinary stores only: the store has to prepare the goods before pickup. */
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
  /** 0: the store's own goods; any other value: a supplier's goods. */
  goodsSource?: number
}

export interface SellerOrderRow extends SellerOrder {
  activityDiscountAmount?: Money
  finishTime?: string
  /** 1 by a carrier, 2 without one. */
  deliverType?: number
  expressName?: string
  expressNumber?: string
  orderProductListVOList?: SellerOrderProduct[]
}

/** Goods in a parcel, or still to be sent. */
export interface SellerPackedGoods { productImage: string, goodsName: string, specValues?: string, productPrice?: Money, deliverNum?: number }

/** 201 full reduction, 401 points, 402 coupon of the store or the mall, 403 freight coupon. */
export interface SellerPromotion { promotionType?: number, discount?: Money, isStore?: boolean, remark?: string }

export interface SellerOrderDetail extends SellerOrder {
  orderTypeValue?: string
  /** 2 without a carrier, 3 by electronic waybill, 4 by the supplier, else by express. */
  deliverType?: number
  riderInfo?: { riderName?: string, riderPhone?: string, logisticName?: string }
  /** Time of each step, in order. */
  orderLogs?: { logTime?: string }[]
  receiverAreaInfo?: string
  selfPickupPointInfo?: BusinessHours & { pointLogo?: string, pointName?: string, addressAll?: string, detailAddress?: string }
  /** Service in the store: 1 not yet valid, 2 valid. */
  effectiveState?: number
  effectiveTime?: string
  expireTime?: string
  verifyLogList?: { logUserName?: string, logTime?: string, logContent?: string }[]
  orderProductList?: (SellerOrderProduct & { afsButton?: number, afsButtonValue?: string, afsSn?: string })[]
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
  state?: number
  /** 1 express, 2 pickup, 3 same-city delivery, 4 service in the store. */
  deliverMethod?: number
}

export const sellerOrderList = (data: PageQuery & ListFilter & { orderState?: number, keyword?: string }) =>
  ask<Paged<SellerOrderRow>>({ url: 'v3/business/seller/orderInfo/list', data })

export const sellerOrderDetail = (orderSn: string) =>
  ask<SellerOrderDetail>({ url: 'v3/business/seller/orderInfo/detail', data: { orderSn } })

export const updatePrice = (data: { orderSn: string, moneyAmount: Money, expressFee?: Money }) =>
  act({ url: 'v3/business/seller/orderInfo/updatePrice', data })

/** Virtual goods need nothing but the order's number. */
export interface Shipment {
  orderSn: string
  /** Order lines with their quantities, as "orderProductId-quantity": "11-2,12-1". */
  orderProductInfo?: string
  /** 1 by a carrier, 2 without one, 3 by electronic waybill. */
  deliverType?: 1 | 2 | 3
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

/** Reasons for a store to cancel an order. */
export const cancelReasons = () =>
  askList<{ reasonId: Id, content: string }>({ url: 'v3/system/seller/reason/list', data: { type: 108 } })

/** An order line with `deliverNum` pieces still to ship. */
export interface UnsentProduct extends SellerPackedGoods { orderProductId: Id, productNum?: number, shippedNum?: number }

export const unsentOrderProducts = (orderSn: string) =>
  askList<UnsentProduct>({ url: 'v3/business/seller/orderInfo/orderProductList', data: { orderSns: orderSn } })

/** Express companies that the store can use. */
export const expressCompanies = () =>
  ask<Paged<ExpressCompany>>({ url: 'v3/seller/seller/express/list', data: { expressState: 1, pageSize: 1000 } })

export interface SellerRiderTrack extends RiderTrack { riderState?: number }
export const sellerMapTrack = (orderSn: string) => ask<SellerRiderTrack | undefined>({ mayBeEmpty: true, url: 'v3/business/seller/orderInfo/mapTrack', data: { orderSn } })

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
  /** 1 refund only, 2 return and refund. */
  returnType?: number
  returnTypeValue?: string
  /** 0: the store's own goods; any other value: a supplier's goods. The store can't act on requests for a supplier's goods. */
  goodsSource?: number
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

export const sellerAfterSaleList = (data: PageQuery & ListFilter & { returnType: 1 | 2, orderSn?: string }) =>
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
