import type { GoodsRow, Id, PurchaseLimit } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { request, type RequestOptions } from '@/utils/request'

/** "normal" for the mall's goods, "o2o" for those of same-city stores. */
export type CartScene = 'normal' | 'o2o'

/** A promotion that a line can be put under. */
export interface LinePromotion { goodsPromotionId: Id, promotionId: Id, promotionType: number, promotionDes: string }

export interface CartLine extends PurchaseLimit {
  /** A guest's lines have none. */
  cartId?: Id
  goodsId?: Id
  productId: Id
  storeId?: Id
  goodsName?: string
  goodsBrief?: string
  productImage?: string
  specValues?: string
  specInfo?: string
  productPrice?: Id
  /** The price is a super member's. */
  isSupper?: boolean | number
  buyNum: number
  productStock?: Id
  /** 1 can be bought, 3 is short of stock; a guest's lines have none. */
  productState?: number
  /** 1 goes into the order. */
  isChecked?: number
  promotionId?: Id
  promotionType?: number
  promotionList?: LinePromotion[]
}

/** What a cart holds of one store, by the reductions that its lines count for. */
export interface CartStoreGroup {
  storeId: Id
  storeName?: string
  checkedAll?: boolean
  /** All its lines are short of stock. */
  lackAll?: boolean
  hasCoupon?: boolean
  promotionCartGroupList: { promotionDes?: string, cartList: CartLine[] }[]
  /** Of a same-city store: "2" pickup, "3" delivery, or both. */
  deliveryMethod?: string
  totalAmount?: Id
  /** The least amounts for delivery and for pickup. */
  goodsMinDeliveryPrice?: Id
  selfAmountLimit?: Id
  /** What the delivery costs, and how far it still is to a free one. Not every store tells. */
  o2oEstimatedDeliveryFee?: Id | null
  o2oFreeDeliveryRemainAmount?: Id | null
  o2oFreeDeliveryThreshold?: Id | null
}

/** The whole cart of a scene, as every call that changes it answers. */
export interface CartData {
  storeCartGroupList: CartStoreGroup[]
  /** Lines that can't be bought any more. */
  invalidList: CartLine[]
  totalAmount?: Id
  /** Of one same-city store: what its least amounts count. */
  goodsAmount?: Id
  totalCheck?: number
  checkedAll?: boolean
  isShowCollectBtn?: boolean
}

export interface Cart<Line = CartLine> {
  storeCartGroupList?: { storeId: Id, promotionCartGroupList?: { cartList?: Line[] }[] }[]
}

/** The cart's scene follows from the goods; same-city goods send their store along. */
export const addToCart = (data: { productId: Id | undefined, number: number, storeId?: Id }) =>
  request({ url: 'v3/business/front/cart/add', method: 'POST', data })

/** Which cart is meant: "o2o" goes with a store, 0 for the carts of all of them. */
export interface CartPart { cartScene?: CartScene, storeId?: Id }
/** Lines of it; `cartIds` is joined by commas. */
type CartLines = CartPart & { cartIds: string }

export const cartList = (data: CartPart) => request<CartData>({ url: 'v3/business/front/cart/cartList', data })

/** The same-city cart of all stores. */
export const o2oCart = () => cartList({ cartScene: 'o2o', storeId: 0 })

export const changeNum = (data: CartPart & { cartId: Id, number: number }) =>
  request<CartData>({ url: 'v3/business/front/cart/changeNum', method: 'POST', data })

export const checkedCarts = (data: CartLines & { checked: 0 | 1 }) =>
  request<CartData>({ url: 'v3/business/front/cart/checkedCarts', method: 'POST', data })

export const deleteCarts = (data: CartLines) =>
  request<CartData>({ url: 'v3/business/front/cart/deleteCarts', method: 'POST', data })

/** Makes favourites of the lines' goods and takes them out of the cart. */
export const moveToCollection = (data: CartLines) =>
  request<CartData>({ url: 'v3/business/front/cart/moveToCollection', method: 'POST', data })

export const changePromotion = (data: CartPart & { cartId: Id, promotionDescription: string, promotionId: Id, promotionType: number }) =>
  request<CartData>({ url: 'v3/business/front/cart/changePromotion', method: 'POST', data })

/** Takes out lines that can't be bought any more: those named, or all. */
export const emptyInvalid = (data: CartPart & { cartIds?: string }) =>
  request<never>({ url: 'v3/business/front/cart/emptyInvalid', method: 'POST', data })

/** How many lines a cart has. */
export const cartNum = (cartScene: CartScene) =>
  request<number>({ url: 'v3/business/front/cart/cartNum', data: { cartScene, ...cartScene === 'o2o' && { storeId: 0 } } })

export interface CapacityArea {
  sort?: number | string
  districtName?: string
  name?: string
  cityCode?: string
  cityName?: string
  provinceName?: string
  /** 1: the polygons; 2: the whole district. */
  rangeType?: number
  adcode?: string
  districtCode?: string
  polygonList?: { points: string | [number, number][] | Record<string, number>[] }[]
}

export interface CapacityCity {
  id?: Id
  cityCode?: string
  cityName?: string
  name?: string
  provinceName?: string
  sort?: number | string
  /** 0: not open. */
  state?: number
  areaList?: CapacityArea[]
  districtList?: CapacityArea[]
  children?: CapacityArea[]
}

export const capacityRanges = () =>
  request<CapacityCity[] | { list?: CapacityCity[], cityList?: CapacityCity[], capacityCityList?: CapacityCity[] }>({
    url: 'v3/business/front/operation/capacityCity/rangeList',
  })

export const matchCapacity = (data: { latitude: number | string, longitude: number | string, districtCode?: string, adcode?: string }) =>
  request<unknown>({ url: 'v3/business/front/operation/capacityCity/match', data })

export interface ExceptionGoods {
  image?: string
  goodsName: string
  specValues?: string
  /** The newest one. */
  price?: number | string
  buyNum?: number
  cartId?: Id
}

/** The data of an order check's answer 267: what stands in the way of the order. */
export interface OrderCheckException {
  /**
   * 1, 3: told by `stateValue`; 2, 4: goods that can't be ordered; 5: changed promotions; 6: more than may be bought;
   * 7: new prices; 15: not delivered to this address.
   */
  state: number
  stateValue: string
  productList?: ExceptionGoods[]
  limitAdjusted?: boolean | number | string
  /** Lines that the mall has cut; 0 pieces are left when none can be bought. */
  adjustmentList?: { effectiveNum: number }[]
}

export type PayMethod = 'balance' | 'wx' | 'alipay' | 'paypal'

/** What a cashier offers; `payType` is the provider's form, "APP" on the phone. */
export interface PayMethodRow { payMethod: PayMethod, payMethodName: string, payType: string }

export interface PayInfo {
  paySn: string
  needPay?: number | string
  /** What the member can spend of the balance. */
  balanceAvailable?: number | string
  /** 3 can be paid, 2 its orders couldn't be made, any other is still being made; missing: can be paid. */
  dealState?: number | string
  failReason?: string
  remainingSeconds?: number | string
}

/** How to carry a payment out: nothing more for the balance, by `payData` on the phone, or in a web page. */
export interface PayLaunchData {
  actionType?: 'native' | 'redirect' | 'autopost' | null
  payData?: unknown
  /** PayPal's. */
  orderId?: string
}

export interface PayResultInfo {
  /** 1 paid, 2 not yet, 3 failed or no longer payable. */
  payState?: number | string
  /** The room that the order comes from. */
  liveId?: number | string
  isLiveOrder?: boolean | number
}

/** What is to be paid; at state 267 nothing is. `payFrom` 1 comes right from the checkout, 2 later. */
export const readPayInfo = (data: { paySn: string, payFrom: 1 | 2 }) =>
  request<PayInfo>({ url: 'v3/business/front/orderPay/payInfo', data })

/** `payPwd`, encoded, for the balance alone: 200 then means paid. */
export const doPay = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  request<PayLaunchData | null>({ url: 'v3/business/front/orderPay/doPay', method: 'POST', data })

export const readPayResult = (paySn: string) =>
  request<PayResultInfo | null>({ url: 'v3/business/front/orderPay/payResultInfo', data: { paySn } })

/** Whether the member has a pay password. */
export const payPwdCheck = () => request<boolean>({ url: 'v3/business/front/orderPay/payPwdCheck' })

type Flag = boolean | number | string

/** Where an order's goods come from: the checked lines of a cart, or one product bought now. */
export interface OrderGoods {
  isCart: boolean
  /** Of a cart, and of what a live room sells. */
  cartScene?: CartScene
  /** A same-city store; 0 means the carts of all of them. */
  storeId?: Id
  productId?: Id
  number?: Id
  liveId?: Id
}

/** The buyer's choices for one store's part of an order. */
export interface StoreInfo {
  storeId: Id
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliverMethod: number
  shopType: number
  storeCouponCode?: string
  invoiceId?: Id
  invoiceContent?: Id
  remark?: string
  pickupTime?: string
  startTime?: string
  endTime?: string
  day?: string
  pointId?: Id
}

/** A field that the buyer of virtual goods has filled in. */
export interface ReserveInfo { reserveName: string, reserveValue: string, reserveNameId: Id }

export interface OrderCheckBody extends OrderGoods {
  /** The mall may lower what is above a purchase limit. */
  autoAdjustLimitQuantity?: true
  /** 1 from a goods page; 2 while a free goods is taken. */
  source?: number
  /** What the buyer was shown for a piece. */
  productPrice?: Id
  /** The activity that runs, with its type: 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
  promotionId?: Id
  promotionType?: Id
  spellTeamId?: Id
  isAloneBuy?: boolean
  storeInfoList?: StoreInfo[]
  addressId?: Id
  latitude?: Id
  longitude?: Id
  pickupMobile?: string
  reserveInfoList?: ReserveInfo[]
  platformCouponCode?: string
  couponFreightCode?: string
  additionalProductId?: Id
}

/** What a same-city store's answers tell while it is closed. */
export interface ClosedInfo {
  storeClosed?: Flag
  allowContinueWhenClosed?: Flag
  /** 1 all day, 2 daily, 3 by weekday. */
  businessTimeType?: Id
  businessTimeText?: string
  businessTimeTitle?: string
  storeClosedMessage?: string
  errorScene?: string
}

export interface OrderCheckPass extends ClosedInfo {
  /** Goes with the submission that follows. */
  checkId?: Id
  /** How many pieces the mall allows, where it was asked to lower them. */
  effectiveNumber?: number
}

const jsonHeader = { 'Content-Type': 'application/json' }

/** Whether goods can be bought as they stand: 200 yes, 267 tells an `OrderCheckException`. */
export const checkOrder = (data: OrderCheckBody) =>
  request<OrderCheckPass & OrderCheckException>({ url: 'v3/business/front/orderOperate/check', method: 'POST', header: jsonHeader, data })

/** A coupon of the buyer's that the order could use. */
export interface CheckoutCoupon {
  couponCode: string
  /** 1 an amount, 2 a rate, 3 a drawn amount, 4 freight. */
  couponType: number
  /** Missing for free freight. */
  value?: Id
  content: string
  useTime: string
  description?: string
  /** What it takes off this order. */
  discount: Id
  /** In use, as the mall has decided. */
  checked: boolean
}

export interface CheckoutGoods {
  goodsId?: Id
  productId?: Id
  image: string
  goodsName: string
  specValues?: string
  buyNum: number
  singleOrderLimitNum?: number
  memberLimitNum?: number
  price: Id
  /** The price is a super member's. */
  isSupper?: boolean
}

/** One store's part of an order. */
export interface StoreGroup {
  storeId: Id
  storeName: string
  /** 2 a same-city store. */
  shopType: number
  defaultDeliveryMethod?: number
  productList: CheckoutGoods[]
  sendProductList?: { goodsName: string, num: number }[]
  availableCouponList?: CheckoutCoupon[]
  goodsAmount: Id
  totalAmount: Id
  expressFee: Id
  /** Before freight coupons. */
  originalExpressFee?: Id
  totalDiscount: Id
}

/** What the buyer of virtual goods is asked for. */
export interface ReserveField {
  reserveNameId: Id
  reserveName: string
  /** 1 mobile, 2 identity number, 3 number, 4 text, 5 e-mail. */
  reserveType: number
  isRequired: number
  reserveValue?: string
}

interface PayStages {
  firstPrice: Id
  secondPrice: Id
  firstMoney?: Id
  secondMoney?: Id
}

export interface PresellInfo extends PayStages {
  /** 1 with a deposit, 2 paid in full. */
  type: number
  /** 101 the deposit, 102 the balance is due. */
  presellState: number
  remainStartTime?: string
  /** What the deposit counts for. */
  firstExpand?: Id
  finalDiscount?: Id
}

export interface LadderGroupInfo extends PayStages {
  /** 101 the deposit, 102 the balance is due. */
  ladderGroupState: number
  remainAmount?: Id
  /** 0 while none is reached. */
  ladderLevel?: number
  discount?: Id
}

/** What an order costs, and what its buyer can choose. */
export interface OrderConfirmResult extends ClosedInfo {
  storeGroupList: StoreGroup[]
  /** The mall's own coupons. */
  availableCouponList?: CheckoutCoupon[]
  autoReceivePlatformCoupon?: boolean
  availableFreightCouponList?: CheckoutCoupon[]
  totalAmount: Id
  isVatInvoice?: Flag
  memberIntegral?: number
  /** Points that are worth a yuan. */
  integralScale?: number
  integralList?: number[]
  /** 1 physical, 2 virtual. */
  isVirtualGoods: number
  reserveNameList?: ReserveField[]
  orderReserveList?: ReserveField[]
  promotionId?: Id
  promotionType?: number
  presellInfo?: PresellInfo
  ladderGroupInfo?: LadderGroupInfo
  /** How virtual goods are used. */
  verifyInfo?: { isNeedVerify?: number }
}

export interface OrderConfirmBody extends Omit<OrderCheckBody, 'storeInfoList'> {
  storeInfoList: StoreInfo[] | null
  integral?: number
  /** The deposit order whose balance is paid. */
  orderSn?: string
}

export interface OrderSubmitBody extends OrderConfirmBody {
  /** 3 Android, 4 iOS, 0 any other. */
  orderFrom: number
  checkId?: Id
}

const orderCall = <T>(url: string, data: OrderConfirmBody, isOnce?: true) => request<T>({ url, method: 'POST', header: jsonHeader, data, isOnce })

/** Calculates an order, or the balance of a deposit order; nothing is ordered yet. */
export const confirmOrder = (data: OrderConfirmBody) =>
  orderCall<OrderConfirmResult>(data.orderSn ? 'v3/business/front/orderOperate/balanceConfirm' : 'v3/business/front/orderOperate/confirm', data)

/** Orders. Sent twice it orders twice. */
export const submitOrder = (data: OrderSubmitBody) =>
  orderCall<{ paySn: string } & ClosedInfo>(data.orderSn ? 'v3/business/front/orderOperate/balanceSubmit' : 'v3/business/front/orderOperate/submit', data, true)

/** A product that a same-city store gives with an order, and the coupon that pays for it. */
export interface FreeGoodsOffer {
  showPopup: Flag
  /** The coupon is still to be received. */
  needReceiveCoupon?: Flag
  couponId?: Id
  /** Missing until it is. */
  couponCode?: string
  productId?: Id
  productImage?: string
  productPrice?: Id
  goodsName?: string
  specValues?: string
}

export const freeGoodsPopup = (data: { storeId: Id, isCart: boolean, productId?: Id }) =>
  request<FreeGoodsOffer | null>({ url: 'v3/business/front/cart/freeGoodsPopup', data })

/** The goods of an order that aren't sent to an address: `state` 15. A product bought now goes as "2001-3", its id and number. */
export const checkSaleArea = (data: CartPart & { addressId?: Id, products?: string }) =>
  request<OrderCheckException | null>({ url: 'v3/business/front/orderOperate/checkSaleArea', method: 'POST', data })

/** One line of an order. */
export interface OrderProduct {
  orderProductId: Id
  goodsId: Id
  productId: Id
  goodsName: string
  productImage: string
  specValues?: string
  productShowPrice: Id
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
  /** 0 cancelled, 10 to pay, 15 to be accepted, 20 to ship, 30 to receive, 31 partly shipped, 40 completed, 50 closed. */
  orderState?: number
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
  totalMoney?: Id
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
  fullDiscountAmount?: Id
  storeVoucherAmount?: Id
  platformVoucherAmount?: Id
  integralCashAmount?: Id
  originalExpressFee?: Id
  freightCouponAmount?: Id
  expressFee?: Id
  totalExpress?: Id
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
  goodsAmount?: Id
  orderAmount?: Id
  orderProductListVOList: OrderProduct[]
}

/** 10 created, 20 paid, 30 shipped, 40 completed, 102 deposit paid, any other cancelled. */
export interface OrderLog { orderStateLog: number, logTime: string }

export interface OrderPresale extends BalanceTimes {
  /** 0: a deposit first. */
  isAllPay?: number
  orderSubState?: number
  depositAmount?: Id
  firstExpand?: Id
  needDepositAmount?: Id
  remainAmount?: Id
  needRemainAmount?: Id
  isStartRemainPay?: boolean
  remainStartTime?: string
}

export interface OrderLadderGroup extends BalanceTimes {
  orderSubState?: number
  advanceDeposit?: Id
  needAdvanceDeposit?: Id
  remainAmount?: Id
  needRemainAmount?: Id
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
  actualPayment?: Id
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

const codes = new Set([
  'shopType', 'orderState', 'orderType', 'orderSubState', 'deliverMethod', 'isVirtualGoods', 'isSelfDelivery', 'stockState', 'riderState',
  'lockState', 'evaluateState', 'payState', 'effectiveState', 'isAllPay', 'isNeedVerify', 'effectivePeriod', 'orderStateLog', 'isGift', 'afsButton',
  'remainTime', 'depositRemainTime', 'remainEndTime', 'goodsNum', 'productNum',
  'state', 'afsType', 'returnNum', 'expressType', 'used', 'usedByf',
])
const flags = new Set([
  'isRefundDeposit', 'isCanUse', 'isAppointmentOrder', 'isSupplementOrder', 'showPayTime', 'showRefundButton', 'refundDisabled', 'isStartRemainPay',
  'isCanReapply', 'containsFee',
])

/** Codes and flags arrive as numbers or as texts: afterwards each is what its type says. A missing one stays missing. */
const readCodes = <T>(data: T): T => {
  if (!data || typeof data !== 'object') return data
  if (Array.isArray(data)) return data.map(readCodes) as T
  return Object.fromEntries(Object.entries(data).map(([name, value]) => {
    if (value === null || value === '') return [name, undefined]
    if (codes.has(name)) return [name, Number(value)]
    return [name, flags.has(name) ? [true, 1, '1', 'true'].includes(value) : readCodes(value)]
  })) as T
}
/** Asks for orders, or for what has come of them. */
export const requestOrders = async <T>(options: RequestOptions) => {
  const answer = await request<T>(options)
  return { ...answer, data: readCodes(answer.data) }
}

export interface OrderListQuery extends PageQuery {
  shopType: number
  /** Of `orderTimeList`; 0 is any time. */
  time: Id
  keyword?: string
  /** Empty for orders in any state. */
  state?: ''
  orderState?: number
  evaluateState?: number
}

export const orderList = (data: OrderListQuery) =>
  requestOrders<Paged<OrderRow>>({ url: 'v3/business/front/orderInfo/list', data })

export const orderTimeList = () => request<{ id: Id, name: string }[]>({ url: 'v3/business/front/orderInfo/timeList' })

/** Which kinds of stores the order list shows, and how it calls them. */
export interface OrderListDisplay {
  /** Their types, joined by commas. */
  display?: string
  shoppingName?: string
  o2oName?: string
  showSwitch?: Flag
  defaultShopType?: Id
  defaultDisplay?: Id
}
export const orderListDisplay = () => request<OrderListDisplay>({ url: 'v3/business/front/orderInfo/orderListDisplaySetting' })

/** With a place, the pickup point's distance from it is told. */
export const orderDetail = (data: { orderSn: string, latitude?: Id, longitude?: Id }) =>
  requestOrders<OrderDetail>({ url: 'v3/business/front/orderInfo/detail', method: 'POST', data })

/** One event of a same-city delivery; each field comes under one of its two names. */
export interface DeliveryRouteEntry {
  push_time?: Id
  pushTime?: Id
  order_status?: Id | null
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
  request<DeliveryRouteEntry[]>({ url: 'v3/business/front/orderInfo/getOrderDetailLog', method: 'POST', data: { orderSn } })

/** Cancels all parts of an unpaid order. */
export const cancelOrder = (data: { parentSn: string, reasonId: Id }) =>
  request({ url: 'v3/business/front/orderOperate/cancel', method: 'POST', data })

export const receiveOrder = (orderSn: string) => request({ url: 'v3/business/front/orderOperate/receive', method: 'POST', data: { orderSn } })

export const deleteOrder = (orderSn: string) => request({ url: 'v3/business/front/orderOperate/delete', method: 'POST', data: { orderSn } })

export interface ChatOrder extends Pick<OrderBase, 'orderSn' | 'orderState' | 'orderStateValue' | 'deliverMethod' | 'shopType'> {
  createTime: string
  orderProductList: OrderProduct[]
}

/** The member's orders in one store, to show them in a chat. */
export const myOrders = (data: { current: number, storeId: Id }) =>
  request<Paged<ChatOrder>>({ url: 'v3/business/front/orderInfo/myOrders', data })
