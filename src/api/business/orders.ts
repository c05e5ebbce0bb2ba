import type { EffectivePeriod, GoodsKind, GoodsRow, Id, Money, ShopType } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'
import type { AfsButton, DeliverMethod, DepositState, EffectiveState, EvaluateState, OrderState, OrderStep, OrderType, RiderState, StockState } from '../codes/business'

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
  afsButton?: AfsButton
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
  shopType?: ShopType
  orderState?: OrderState
  orderStateValue?: string
  orderType?: OrderType
  orderSubState?: DepositState
  deliverMethod?: DeliverMethod
  isVirtualGoods?: GoodsKind
  /** 1: delivered by the store's own staff. */
  isSelfDelivery?: number
  stockState?: StockState
  stockStateValue?: string
  riderState?: RiderState
  riderStateValue?: string
  /** 0: no after-sale request locks the order. */
  lockState?: number
  evaluateState?: EvaluateState
  /** Seconds until an unpaid order is cancelled; if missing, `cancelTime` applies. */
  remainTime?: number
  cancelTime?: string
  /** The buyer has booked a delivery time, which is in `deliveryTime`. */
  isAppointmentOrder?: boolean
  deliveryTime?: string
  totalMoney?: Money
  receiverAddress?: string
  receiverMobile?: string
  receiverAreaInfo?: string
}

/** Seconds until the final payment of a deposit order is possible, and seconds left for it. */
export interface BalanceTimes {
  depositRemainTime?: number
  remainEndTime?: number
  /** The deposit comes back when the order is cancelled. */
  isRefundDeposit?: boolean
}

export interface OrderRow extends OrderBase, BalanceTimes {
  /** 0: no store, for example if the order contains goods of several stores. */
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
  shopType?: ShopType
  deliverMethod?: DeliverMethod
  selfPickupPointInfo?: OrderPickupPoint
  orderRemark?: string
  servicePhone?: string
  goodsAmount?: Money
  orderAmount?: Money
  orderProductListVOList: OrderProduct[]
}

export interface OrderLog { orderStateLog: OrderStep, logTime: string }

export interface OrderPresale extends BalanceTimes {
  /** 0: a deposit now and a final payment later. Any other value: paid in full at once. */
  isAllPay?: number
  orderSubState?: DepositState
  depositAmount?: Money
  firstExpand?: Id
  needDepositAmount?: Money
  remainAmount?: Money
  needRemainAmount?: Money
  isStartRemainPay?: boolean
  remainStartTime?: string
}

export interface OrderLadderGroup extends BalanceTimes {
  orderSubState?: DepositState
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
  effectiveState?: EffectiveState
  effectiveTime?: string
  expireTime?: string
  /** Rules for using virtual goods. `isNeedVerify` 1: redeemed in the store. */
  verifyInfo?: { isNeedVerify?: number, effectivePeriod?: EffectivePeriod }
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
  shopType: ShopType
  /** Id from `orderTimeList`; 0 for any time. */
  time: Id
  keyword?: string
  /** Empty for orders in any state. */
  state?: ''
  orderState?: OrderState
  evaluateState?: EvaluateState
}

export const orderList = (data: OrderListQuery) =>
  ask<Paged<OrderRow>>({ url: 'v3/business/front/orderInfo/list', data })

export const orderTimeList = () => askList<{ id: Id, name: string }>({ url: 'v3/business/front/orderInfo/timeList' })

/** Store types shown in the order list, and their labels. */
export interface OrderListDisplay {
  /** `ShopType` codes, joined by commas. */
  display?: string
  shoppingName?: string
  o2oName?: string
  showSwitch?: boolean | Id
  defaultShopType?: ShopType
  defaultDisplay?: ShopType
}
export const orderListDisplay = () => ask<OrderListDisplay>({ mayBeEmpty: true, url: 'v3/business/front/orderInfo/orderListDisplaySetting' })

/** With coordinates, the response contains the distance to the pickup point. */
export const orderDetail = (data: { orderSn: string, latitude?: Id, longitude?: Id }) =>
  ask<OrderDetail>({ mayBeEmpty: false, url: 'v3/business/front/orderInfo/detail', method: 'POST', data })

/** One event of a same-city delivery. Each field has two names, and the server uses one of them. */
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
