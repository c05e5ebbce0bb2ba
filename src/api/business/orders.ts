import type { GoodsRow, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'

/**
 * 0 cancelled, 10 to pay, 15 waits for a same-city store's acceptance, 20 to ship, 30 to receive or ready for pickup,
 * 31 partly shipped, 40 completed, 50 closed.
 */
export type OrderState = 0 | 10 | 15 | 20 | 30 | 31 | 40 | 50

/** One line of an order. */
export interface OrderProduct {
  orderProductId: Id
  goodsId: Id
  productId: Id
  goodsName: string
  productImage: string
  specValues?: string
  productShowPrice: Money
  productNum: number
  /** 0: bought; any other value: a gift. */
  isGift?: number
  /** After-sale service for this line. 100, 200, 300: can be requested; 301, 401, 402: in progress; 403, 404: exchange in progress. */
  afsButton?: number
  afsButtonValue?: string
  afsSn?: string
  afsStateValue?: string
}

/** Fields shared by the rows of the buyer's list and the order details. */
export interface OrderBase {
  orderSn: string
  /** Cancelling an order needs `parentSn`, paying it `paySn`. */
  parentSn: string
  paySn: string
  /** 1 an ordinary store, 2 a same-city store. */
  shopType?: number
  orderState?: OrderState
  orderStateValue?: string
  /** 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
  orderType?: number
  /** Presale and ladder group: 101 deposit due, 102 balance due, above 102 both paid. */
  orderSubState?: number
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliverMethod?: number
  /** 1 physical, 2 virtual. */
  isVirtualGoods?: number
  /** 1: delivered by the store's own staff. */
  isSelfDelivery?: number
  /** 1 being prepared, 2 ready. */
  stockState?: number
  stockStateValue?: string
  /** 10 waiting for a rider, 20 rider on the way to the store, 30 at the store, 40 on the way to the buyer, 50 delivered. */
  riderState?: number
  riderStateValue?: string
  /** 0: not locked. */
  lockState?: number
  /** 3: reviewed by the buyer. */
  evaluateState?: number
  /** Seconds until an unpaid order is cancelled; if missing, `cancelTime` applies. */
  remainTime?: number
  cancelTime?: string
  /** Booked for `deliveryTime`. */
  isAppointmentOrder?: boolean
  deliveryTime?: string
  totalMoney?: Money
  receiverAddress?: string
  receiverMobile?: string
  receiverAreaInfo?: string
}

/** Seconds until the balance can be paid, and seconds left to pay it. */
export interface BalanceTimes {
  depositRemainTime?: number
  remainEndTime?: number
  /** The deposit comes back when the order is cancelled. */
  isRefundDeposit?: boolean
}

export interface OrderRow extends OrderBase, BalanceTimes {
  /** 0: no store. */
  storeId?: Id
  storeName?: string
  stateTipColor?: string
  /** The pickup code can still be used. */
  isCanUse?: boolean
  /** Presale: date from which the goods are shipped. */
  deliverTime?: string
  goodsNum?: number
  addressId?: Id
  orderProductListVOList?: OrderProduct[]
}

/** Discounts and freight of an order, or of one store's part of it. */
export interface OrderSums {
  fullDiscountAmount?: Money
  storeVoucherAmount?: Money
  platformVoucherAmount?: Money
  integralCashAmount?: Money
  originalExpressFee?: Money
  freightCouponAmount?: Money
  expressFee?: Money
  totalExpress?: Money
}

/** A pickup point; `SiteItem` shows its details. */
interface OrderPickupPoint { pointName?: string }

/** One store's part of an order. */
export interface ChildOrder extends OrderSums {
  orderSn: string
  storeId: Id
  storeName: string
  storeLogo?: string
  shopType?: number
  deliverMethod?: number
  selfPickupPointInfo?: OrderPickupPoint
  orderRemark?: string
  servicePhone?: string
  goodsAmount?: Money
  orderAmount?: Money
  orderProductListVOList: OrderProduct[]
}

/** 10 created, 20 paid, 30 shipped, 40 completed, 102 deposit paid, any other cancelled. */
export interface OrderLog { orderStateLog: number, logTime: string }

export interface OrderPresale extends BalanceTimes {
  /** 0 deposit and balance, any other value paid in full. */
  isAllPay?: number
  orderSubState?: number
  depositAmount?: Money
  firstExpand?: Id
  needDepositAmount?: Money
  remainAmount?: Money
  needRemainAmount?: Money
  isStartRemainPay?: boolean
  remainStartTime?: string
}

export interface OrderLadderGroup extends BalanceTimes {
  orderSubState?: number
  advanceDeposit?: Money
  needAdvanceDeposit?: Money
  remainAmount?: Money
  needRemainAmount?: Money
}

export interface OrderDetail extends OrderBase, OrderSums {
  orderId: Id
  tradeSn?: string
  orderTypeValue?: string
  /** 0: unpaid. */
  payState?: number
  createTime?: string
  /** Time when the order is automatically marked as received. */
  autoReceiveTime?: string
  refuseReason?: string
  refuseRemark?: string
  receiverName?: string
  pickupCode?: string
  pickupTime?: string
  actualPayment?: Money
  invoice?: { invoiceTitle?: string }
  orderRemark?: string
  /** Placed by the store on the buyer's behalf. */
  isSupplementOrder?: boolean
  storeRemark?: string
  supplementRemark?: string
  showPayTime?: boolean
  showRefundButton?: boolean
  refundDisabled?: boolean
  refundDisabledReason?: string
  /** Virtual goods: 1 not yet valid, 2 valid. */
  effectiveState?: number
  effectiveTime?: string
  expireTime?: string
  /** Rules for using virtual goods. `isNeedVerify` 1: redeemed in the store; `effectivePeriod` 1: no expiry. */
  verifyInfo?: { isNeedVerify?: number, effectivePeriod?: number }
  selfPickupPointInfo?: OrderPickupPoint
  orderReserveList?: { reserveName: string, reserveValue?: string }[]
  childOrdersVOS?: ChildOrder[]
  orderLogs?: OrderLog[]
  presellInfo?: OrderPresale
  ladderGroupDetailInfo?: OrderLadderGroup
  orderDeliver?: { deliverId?: Id }
  orderDeliverList?: { deliverId: Id, deliverName?: string, deliverMobile?: string, productInfoList?: GoodsRow[] }[]
  riderInfo?: { riderName?: string, riderPhone?: string, logisticName?: string }
  deliverName?: string
  deliverMobile?: string
  estimatedArrivalClockTime?: string
}

export interface OrderListQuery extends PageQuery {
  shopType: number
  /** Id from `orderTimeList`; 0 for any time. */
  time: Id
  keyword?: string
  /** Empty for orders in any state. */
  state?: ''
  orderState?: OrderState
  evaluateState?: number
}

export const orderList = (data: OrderListQuery) =>
  ask<Paged<OrderRow>>({ url: 'v3/business/front/orderInfo/list', data })

export const orderTimeList = () => askList<{ id: Id, name: string }>({ url: 'v3/business/front/orderInfo/timeList' })

/** Store types shown in the order list, and their labels. */
export interface OrderListDisplay {
  /** Store types joined by commas: 1 ordinary, 2 same-city. */
  display?: string
  shoppingName?: string
  o2oName?: string
  showSwitch?: boolean | Id
  defaultShopType?: Id
  defaultDisplay?: Id
}
export const orderListDisplay = () => ask<OrderListDisplay>({ mayBeEmpty: true, url: 'v3/business/front/orderInfo/orderListDisplaySetting' })

/** With coordinates, the response contains the distance to the pickup point. */
export const orderDetail = (data: { orderSn: string, latitude?: Id, longitude?: Id }) =>
  ask<OrderDetail>({ mayBeEmpty: false, url: 'v3/business/front/orderInfo/detail', method: 'POST', data })

/** One event of a same-city delivery; each field comes under one of its two names. */
export interface DeliveryRouteEntry {
  push_time?: Id
  pushTime?: Id
  order_status?: Id
  orderStatus?: Id
  order_status_value?: string
  orderStatusValue?: string
  carrier_driver_name?: string
  carrierDriverName?: string
  carrier_driver_phone?: Id
  carrierDriverPhone?: Id
  /** Photos of the delivery. */
  complete_pics?: string[]
  completePics?: string[]
}
export const orderDetailLog = (orderSn: string) =>
  askList<DeliveryRouteEntry>({ url: 'v3/business/front/orderInfo/getOrderDetailLog', method: 'POST', data: { orderSn } })

/** Cancels all parts of an unpaid order. */
export const cancelOrder = (data: { parentSn: string, reasonId: Id }) =>
  act({ url: 'v3/business/front/orderOperate/cancel', data })

export const receiveOrder = (orderSn: string) => act({ url: 'v3/business/front/orderOperate/receive', data: { orderSn } })

export const deleteOrder = (orderSn: string) => act({ url: 'v3/business/front/orderOperate/delete', data: { orderSn } })

export interface ChatOrder extends Pick<OrderBase, 'orderSn' | 'orderState' | 'orderStateValue' | 'deliverMethod' | 'shopType'> {
  createTime: string
  orderProductList: OrderProduct[]
}

/** The member's orders in one store, to show them in a chat. */
export const myOrders = (data: { current: number, storeId: Id }) =>
  ask<Paged<ChatOrder>>({ url: 'v3/business/front/orderInfo/myOrders', data })
