import type { GoodsKind, Id, Money, PromotionType, ShopType } from '@/api/goods'
import type { CouponType } from '@/api/promotion'
import type { BusinessTimeType } from '@/api/seller'
import type { GoodsVerifyInfo } from '@/api/sellerGoods'
import { act, ask, type TellingNull } from '@/utils/request'
import type { CartPart, CartScene } from './cart'
import type { DeliverMethod, DepositState, OrderProblem, PresaleType, ReserveType } from '../codes/business'

export interface ExceptionGoods {
  image?: string
  goodsName: string
  specValues?: string
  /** The current price. */
  price?: Money
  buyNum?: number
  cartId?: Id
}

/** Data of an order check with the state `OrderException`. */
export interface OrderCheckException {
  state: OrderProblem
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
  deliverMethod: DeliverMethod
  shopType: ShopType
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
  /**
   * The meaning depends on the request.
   * `checkOrder`: 1 from the goods page, 2 if the order contains a product that the store gives for free.
   * `confirmOrder`: a `Calculation`.
   * `submitOrder`: 2 for the final payment of a deposit order, otherwise 3.
   */
  source?: number
  /** Unit price shown to the buyer. */
  productPrice?: Money
  promotionId?: Id
  promotionType?: PromotionType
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
  businessTimeType?: BusinessTimeType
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

/** Checks whether goods can be ordered as shown. If not, the state is `OrderException`. */
export const checkOrder = (data: OrderCheckBody) =>
  ask<OrderCheckPass & OrderCheckException>({ url: 'v3/business/front/orderOperate/check', method: 'POST', header: jsonHeader, data })

/** A coupon of the buyer's that the order could use. */
export interface CheckoutCoupon {
  couponCode: string
  couponType: CouponType
  /** Missing if the coupon makes the delivery free. */
  value?: Id
  content: string
  useTime: string
  description?: string
  /** Amount that the coupon takes off this order. */
  discount: Money
  /** Whether the server has used the coupon in this price calculation. */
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
  /** `price` is the special price for super members, who have bought the paid membership. */
  isSupper?: boolean
}

/** One store's part of an order. */
export interface StoreGroup {
  storeId: Id
  storeName: string
  shopType: ShopType
  defaultDeliveryMethod?: DeliverMethod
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
  reserveType: ReserveType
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
  type: PresaleType
  presellState: DepositState
  remainStartTime?: string
  /** Amount that the deposit takes off the price. It can be higher than the deposit itself. */
  firstExpand?: Id
  finalDiscount?: Money
}

export interface LadderGroupInfo extends PayStages {
  ladderGroupState: DepositState
  remainAmount?: Money
  /** Price level reached so far: the more buyers join, the lower the price. 0: no level yet. */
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
  isVirtualGoods: GoodsKind
  reserveNameList?: ReserveField[]
  orderReserveList?: ReserveField[]
  promotionId?: Id
  promotionType?: PromotionType
  presellInfo?: PresellInfo
  ladderGroupInfo?: LadderGroupInfo
  /** `isNeedVerify` 1: virtual goods are redeemed in the store. */
  verifyInfo?: Partial<GoodsVerifyInfo>
  /** Set only for the final payment of a deposit order, which needs no separate order check. */
  checkId?: Id
}

export interface OrderConfirmBody extends Omit<OrderCheckBody, 'storeInfoList'> {
  storeInfoList: TellingNull<StoreInfo[]>
  integral?: number
  /** Number of the deposit order whose final payment the buyer is making. */
  orderSn?: string
}

export interface OrderSubmitBody extends OrderConfirmBody {
  /** 3 Android, 4 iOS, 0 any other. */
  orderFrom: number
  checkId?: Id
}

/** Calculates an order, or the final payment of a deposit order. Nothing is ordered yet. */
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

/** Finds goods that can't be delivered to an address (`state` is `NotDelivered`). `products` is a single product's id and quantity, as "2001-3". */
export const checkSaleArea = (data: CartPart & { addressId?: Id, products?: string }) =>
  ask<OrderCheckException | undefined>({ url: 'v3/business/front/orderOperate/checkSaleArea', method: 'POST', data })
