import type { Id, Money } from '@/api/goods'
import { act, ask, type TellingNull } from '@/utils/request'
import type { CartPart, CartScene } from './cart'

export interface ExceptionGoods {
  image?: string
  goodsName: string
  specValues?: string
  /** The newest one. */
  price?: Money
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
  limitAdjusted?: boolean
  /** Lines that the mall has cut; 0 pieces are left when none can be bought. */
  adjustmentList?: { effectiveNum: number }[]
}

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
  productPrice?: Money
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
  /** Goes with the submission that follows. */
  checkId?: Id
  /** How many pieces the mall allows, where it was asked to lower them. */
  effectiveNumber?: number
}

const jsonHeader = { 'Content-Type': 'application/json' }

/** Whether goods can be bought as they stand: 200 yes, 267 tells an `OrderCheckException`. */
export const checkOrder = (data: OrderCheckBody) =>
  ask<OrderCheckPass & OrderCheckException>({ url: 'v3/business/front/orderOperate/check', method: 'POST', header: jsonHeader, data })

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
  discount: Money
  /** In use, as the mall has decided. */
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
  goodsAmount: Money
  totalAmount: Money
  expressFee: Money
  /** Before freight coupons. */
  originalExpressFee?: Money
  totalDiscount: Money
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
  firstPrice: Money
  secondPrice: Money
  firstMoney?: Money
  secondMoney?: Money
}

export interface PresellInfo extends PayStages {
  /** 1 with a deposit, 2 paid in full. */
  type: number
  /** 101 the deposit, 102 the balance is due. */
  presellState: number
  remainStartTime?: string
  /** What the deposit counts for. */
  firstExpand?: Id
  finalDiscount?: Money
}

export interface LadderGroupInfo extends PayStages {
  /** 101 the deposit, 102 the balance is due. */
  ladderGroupState: number
  remainAmount?: Money
  /** 0 while none is reached. */
  ladderLevel?: number
  discount?: Money
}

/** What an order costs, and what its buyer can choose. */
export interface OrderConfirmResult extends ClosedInfo {
  storeGroupList: StoreGroup[]
  /** The mall's own coupons. */
  availableCouponList?: CheckoutCoupon[]
  autoReceivePlatformCoupon?: boolean
  availableFreightCouponList?: CheckoutCoupon[]
  totalAmount: Money
  isVatInvoice?: boolean | number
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
  /** Of a balance, which is checked by being calculated. */
  checkId?: Id
}

export interface OrderConfirmBody extends Omit<OrderCheckBody, 'storeInfoList'> {
  storeInfoList: TellingNull<StoreInfo[]>
  integral?: number
  /** The deposit order whose balance is paid. */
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

/** Orders, once for each check. */
export const submitOrder = (data: OrderSubmitBody) => act<{ paySn: string } & ClosedInfo>({
  url: data.orderSn ? 'v3/business/front/orderOperate/balanceSubmit' : 'v3/business/front/orderOperate/submit', header: jsonHeader, data,
})

/** A product that a same-city store gives with an order, and the coupon that pays for it. */
export interface FreeGoodsOffer {
  showPopup: boolean
  /** The coupon is still to be received. */
  needReceiveCoupon?: boolean
  couponId?: Id
  /** Missing until it is. */
  couponCode?: string
  productId?: Id
  productImage?: string
  productPrice?: Money
  goodsName?: string
  specValues?: string
}

export const freeGoodsPopup = (data: { storeId: Id, isCart: boolean, productId?: Id }) =>
  ask<FreeGoodsOffer>({ mayBeEmpty: true, url: 'v3/business/front/cart/freeGoodsPopup', data })

/** The goods of an order that aren't sent to an address: `state` 15. A product bought now goes as "2001-3", its id and number. */
export const checkSaleArea = (data: CartPart & { addressId?: Id, products?: string }) =>
  ask<OrderCheckException | undefined>({ url: 'v3/business/front/orderOperate/checkSaleArea', method: 'POST', data })
