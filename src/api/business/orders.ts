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
  /** 0 is a bought line, any other a gift. */
  isGift?: number
  /** The line's after-sale: 100, 200, 300 can be applied for, 301, 401, 402 is under way, 403, 404 is an exchange. */
  afsButton?: number
  afsButtonValue?: string
  afsSn?: string
  afsStateValue?: string
}

/** What a row of the buyer's list and an order's detail have in common. */
export interface OrderBase {
  orderSn: string
  /** A cancellation names the parent order, a payment its own number. */
  parentSn: string
  paySn: string
  /** 1 an ordinary store, 2 a same-city store. */
  shopType?: number
  orderState?: OrderState
  orderStateValue?: string
  /** 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
  orderType?: number
  /** Of presale and ladder group: 101 the deposit, 102 the balance is due, above both are paid. */
  orderSubState?: number
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliverMethod?: number
  /** 1 physical, 2 virtual. */
  isVirtualGoods?: number
  /** 1: the store's own staff brings it. */
  isSelfDelivery?: number
  /** 1 being prepared, 2 ready. */
  stockState?: number
  stockStateValue?: string
  /** 10 awaited, 20 on the way to the store, 30 there, 40 on the way to the buyer, 50 delivered. */
  riderState?: number
  riderStateValue?: string
  /** 0 is not locked. */
  lockState?: number
  /** 3 is evaluated. */
  evaluateState?: number
  /** Seconds until an unpaid order is cancelled; without them `cancelTime` tells the moment. */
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

/** Seconds until a balance can be paid, and for how long. */
export interface BalanceTimes {
  depositRemainTime?: number
  remainEndTime?: number
  /** The deposit comes back when the order is cancelled. */
  isRefundDeposit?: boolean
}

export interface OrderRow extends OrderBase, BalanceTimes {
  /** 0 is none. */
  storeId?: Id
  storeName?: string
  stateTipColor?: string
  /** Its code can still be used. */
  isCanUse?: boolean
  /** Presale goods are sent from then on. */
  deliverTime?: string
  goodsNum?: number
  addressId?: Id
  orderProductListVOList?: OrderProduct[]
}

/** What an order, or one store's part of it, costs beside its goods. */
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

/** Where an order is fetched; `SiteItem` shows it. */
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
  /** 0: a deposit first. */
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
  /** 0 is not paid. */
  payState?: number
  createTime?: string
  /** When it counts as received by itself. */
  autoReceiveTime?: string
  refuseReason?: string
  refuseRemark?: string
  receiverName?: string
  pickupCode?: string
  pickupTime?: string
  actualPayment?: Money
  invoice?: { invoiceTitle?: string }
  orderRemark?: string
  /** Placed by the store to make up for something. */
  isSupplementOrder?: boolean
  storeRemark?: string
  supplementRemark?: string
  showPayTime?: boolean
  showRefundButton?: boolean
  refundDisabled?: boolean
  refundDisabledReason?: string
  /** Of virtual goods: 1 not yet, 2 in force. */
  effectiveState?: number
  effectiveTime?: string
  expireTime?: string
  /** How virtual goods are used; `effectivePeriod` 1 is without end. */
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
  /** Of `orderTimeList`; 0 is any time. */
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

/** Which kinds of stores the order list shows, and how it calls them. */
export interface OrderListDisplay {
  /** Their types, joined by commas. */
  display?: string
  shoppingName?: string
  o2oName?: string
  showSwitch?: boolean | Id
  defaultShopType?: Id
  defaultDisplay?: Id
}
export const orderListDisplay = () => ask<OrderListDisplay>({ mayBeEmpty: true, url: 'v3/business/front/orderInfo/orderListDisplaySetting' })

/** With a place, the pickup point's distance from it is told. */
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
