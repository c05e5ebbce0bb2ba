import type { Id, Money } from '@/api/goods'
import { act, ask, type TellingNull } from '@/utils/request'
import type { CartPart, CartScene } from './cart'

export interface ExceptionGoods {
  image?: string
  goodsName: string
  specValues?: string
  /** The current price. */
  price?: Money
  buyNum?: number
  cartId?: Id
}

/** Data of an order check with state 267: the reason why the order can't go on. */
export interface OrderCheckException {
  /**
   * 1, 3: see `stateValue`; 2, 4: goods no longer available; 5: promotions changed; 6: purchase limit exceeded;
   * 7: prices changed; 15: not delivered to this address.
   */
  state: number
  stateValue: string
  productList?: ExceptionGoods[]
  limitAdjusted?: boolean
  /** Lines whose quantity the server has lowered. `effectiveNum` 0: none can be bought. */
  adjustmentList?: { effectiveNum: number }[]
}

/** The goods to order: the selected lines of a cart, or a single product. */
export interface OrderGoods {
  isCart: boolean
  /** Set for carts and for sales in live rooms. */
  cartScene?: CartScene
  /** Id of a same-city store; 0 for the cart of all same-city stores. */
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
  /** Lets the server lower quantities that exceed a purchase limit. */
  autoAdjustLimitQuantity?: true
  /** 1: from a goods page; 2: while a free-goods offer is shown, or after the buyer has accepted one. */
  source?: number
  /** Unit price shown to the buyer. */
  productPrice?: Money
  /** Id and type of the running promotion. Types: 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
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

/** Information about a closed same-city store, included in checkout responses. */
export interface ClosedInfo {
  storeClosed?: boolean
  allowContinueWhenClosed?: boolean
  /** 1 all day, 2 daily, 3 by weekday. */
  businessTimeType?: Id
  businessTimeText?: string
  businessTimeTitle?: string
  storeClosedMessage?: string
  errorScene?: string
}

export interface OrderCheckPass extends ClosedInfo {
  /** Id to send with the order submission. */
  checkId?: Id
  /** The allowed quantity, if `autoAdjustLimitQuantity` was sent. */
  effectiveNumber?: number
}

const jsonHeader = { 'Content-Type': 'application/json' }

/** Checks whether goods can be ordered as shown. State 200: yes; 267: no, `data` is an `OrderCheckException`. */
export const checkOrder = (data: OrderCheckBody) =>
  ask<OrderCheckPass & OrderCheckException>({ url: 'v3/business/front/orderOperate/check', method: 'POST', header: jsonHeader, data })

/** A coupon of the buyer's that the order could use. */
export interface CheckoutCoupon {
  couponCode: string
  /** 1 fixed amount, 2 discount rate, 3 random amount, 4 freight. */
  couponType: number
  /** Missing for free freight. */
  value?: Id
  content: string
  useTime: string
  description?: string
  /** Amount that the coupon takes off this order. */
  discount: Money
  /** Used for this order, as decided by the server. */
  checked: boolean
}

export interface CheckoutGoods {
  image: string
  goodsName: string
  specValues?: string
  buyNum: number
  singleOrderLimitNum?: number
  memberLimitNum?: number
  price: Money
  /** The price is the one for super members. */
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
  goodsAmount: Money
  totalAmount: Money
  expressFee: Money
  /** Freight without the discount of freight coupons. */
  originalExpressFee?: Money
  totalDiscount: Money
}

/** A form field for buyers of virtual goods. */
export interface ReserveField {
  reserveNameId: Id
  reserveName: string
  /** 1 mobile, 2 identity number, 3 number, 4 text, 5 e-mail. */
  reserveType: number
  isRequired: number
  reserveValue?: string
}

interface PayStages {
  firstPrice: Money
  secondPrice: Money
  firstMoney?: Money
  secondMoney?: Money
}

export interface PresellInfo extends PayStages {
  /** 1 with a deposit, 2 paid in full. */
  type: number
  /** 101: deposit due; 102: balance due. */
  presellState: number
  remainStartTime?: string
  /** Amount credited for the deposit; may be more than was paid. */
  firstExpand?: Id
  finalDiscount?: Money
}

export interface LadderGroupInfo extends PayStages {
  /** 101: deposit due; 102: balance due. */
  ladderGroupState: number
  remainAmount?: Money
  /** 0: no level reached yet. */
  ladderLevel?: number
  discount?: Money
}

/** Prices of an order, and the buyer's options. */
export interface OrderConfirmResult extends ClosedInfo {
  storeGroupList: StoreGroup[]
  /** The mall's own coupons. */
  availableCouponList?: CheckoutCoupon[]
  autoReceivePlatformCoupon?: boolean
  availableFreightCouponList?: CheckoutCoupon[]
  totalAmount: Money
  isVatInvoice?: boolean | number
  memberIntegral?: number
  /** Number of points worth one yuan. */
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
  /** `isNeedVerify` 1: virtual goods are redeemed in the store. */
  verifyInfo?: { isNeedVerify?: number }
  /** Set only for the balance of a deposit order, which needs no separate order check. */
  checkId?: Id
}

export interface OrderConfirmBody extends Omit<OrderCheckBody, 'storeInfoList'> {
  storeInfoList: TellingNull<StoreInfo[]>
  integral?: number
  /** Number of the deposit order whose balance is being paid. */
  orderSn?: string
}

export interface OrderSubmitBody extends OrderConfirmBody {
  /** 3 Android, 4 iOS, 0 any other. */
  orderFrom: number
  checkId?: Id
}

/** Calculates an order, or the balance of a deposit order; nothing is ordered yet. */
export const confirmOrder = (data: OrderConfirmBody) => ask<OrderConfirmResult>({
  mayBeEmpty: false,
  url: data.orderSn ? 'v3/business/front/orderOperate/balanceConfirm' : 'v3/business/front/orderOperate/confirm', method: 'POST', header: jsonHeader, data,
})

/** Submits the order. A `checkId` is valid for one order only. */
export const submitOrder = (data: OrderSubmitBody) => act<{ paySn: string } & ClosedInfo>({
  url: data.orderSn ? 'v3/business/front/orderOperate/balanceSubmit' : 'v3/business/front/orderOperate/submit', header: jsonHeader, data,
})

/** A product that a same-city store gives with an order, and the coupon that pays for it. */
export interface FreeGoodsOffer {
  showPopup: boolean
  /** The buyer has to claim the coupon first. */
  needReceiveCoupon?: boolean
  couponId?: Id
  /** Missing until the coupon is claimed. */
  couponCode?: string
  productId?: Id
  productImage?: string
  productPrice?: Money
  goodsName?: string
  specValues?: string
}

export const freeGoodsPopup = (data: { storeId: Id, isCart: boolean, productId?: Id }) =>
  ask<FreeGoodsOffer>({ mayBeEmpty: true, url: 'v3/business/front/cart/freeGoodsPopup', data })

/** Finds goods that can't be delivered to an address (`state` 15). `products` is a single product's id and quantity, as "2001-3". */
export const checkSaleArea = (data: CartPart & { addressId?: Id, products?: string }) =>
  ask<OrderCheckException | undefined>({ url: 'v3/business/front/orderOperate/checkSaleArea', method: 'POST', data })
