import type { Id, Money, PromotionType, PurchaseLimit } from '@/api/goods'
import { act, ask } from '@/utils/request'
import type { ProductState } from '../codes/business'

/** "normal": ordinary stores, "o2o": same-city stores. */
export type CartScene = 'normal' | 'o2o'

/** A promotion that can be chosen for a cart line. */
export interface LinePromotion { goodsPromotionId: Id, promotionId: Id, promotionType: PromotionType, promotionDes: string }

export interface CartLine extends PurchaseLimit {
  /** Missing in a guest's cart. */
  cartId?: Id
  goodsId?: Id
  /** Used if `goodsId` is missing. In the same way, `goodsImage` replaces `productImage`. */
  gid?: Id
  productId: Id
  storeId?: Id
  goodsName?: string
  goodsBrief?: string
  productImage?: string
  goodsImage?: string
  specValues?: string
  specInfo?: string
  productPrice?: Money
  /** `productPrice` is the special price for super members, who have bought the paid membership. */
  isSupper?: boolean | number
  buyNum: number
  productStock?: number
  /** Missing in a guest's cart. */
  productState?: ProductState
  /** 1: selected for the order. */
  isChecked?: number
  promotionId?: Id
  promotionType?: PromotionType
  promotionList?: LinePromotion[]
  /** Id of the live room where the line was added; 0 or missing for none. Some lines have the id only in `isLive`. */
  liveId?: Id
  isLive?: Id
}

/** One store's lines in the cart, grouped by promotion. */
export interface CartStoreGroup {
  storeId: Id
  storeName?: string
  checkedAll?: boolean
  /** None of the store's lines can be bought. */
  lackAll?: boolean
  hasCoupon?: boolean
  promotionCartGroupList: { promotionDes?: string, cartList: CartLine[] }[]
  /** Same-city stores only: `DeliverMethod` codes, joined by ",". */
  deliveryMethod?: string
  totalAmount?: Money
  /** Minimum amounts for delivery and for pickup. */
  goodsMinDeliveryPrice?: Money
  selfAmountLimit?: Id
  /** Delivery fee, amount still needed for free delivery, and minimum amount for free delivery. Some stores have none of the three. */
  o2oEstimatedDeliveryFee?: Money
  o2oFreeDeliveryRemainAmount?: Money
  o2oFreeDeliveryThreshold?: Id
}

/** The whole cart for ordinary stores, or for same-city stores. Most requests that change the cart return the changed cart. */
export interface CartData {
  storeCartGroupList: CartStoreGroup[]
  /** Lines that can't be bought any more. */
  invalidList: CartLine[]
  totalAmount?: Money
  /** Amount to compare with the store's minimum amounts; only for the cart of one same-city store. */
  goodsAmount?: Money
  totalCheck?: number
  checkedAll?: boolean
  isShowCollectBtn?: boolean
}

export interface Cart<Line = CartLine> {
  storeCartGroupList?: { storeId: Id, promotionCartGroupList?: { cartList?: Line[] }[] }[]
}

/** Without `cartScene`, the server chooses the cart that fits the goods. `storeId` is only for same-city goods, `liveId` and `isLive` are only for goods from a live room. */
export const addToCart = (data: CartPart & { productId: Id | undefined, number: number, liveId?: Id, isLive?: Id }) =>
  act({ url: 'v3/business/front/cart/add', data })

/** Selects a cart. "o2o" needs `storeId`: 0 means all same-city stores. */
export interface CartPart { cartScene?: CartScene, storeId?: Id }
/** Selects lines of a cart. `cartIds` contains their ids, joined by commas. */
type CartLines = CartPart & { cartIds: string }

export const cartList = (data: CartPart) =>
  ask<CartData>({ url: 'v3/business/front/cart/cartList', data, nothing: { storeCartGroupList: [], invalidList: [] } })

/** The same-city cart, with the goods of all stores. */
export const o2oCart = () => cartList({ cartScene: 'o2o', storeId: 0 })

export const changeNum = (data: CartPart & { cartId: Id, number: number }) =>
  act<CartData>({ url: 'v3/business/front/cart/changeNum', data })

export const checkedCarts = (data: CartLines & { checked: 0 | 1 }) =>
  act<CartData>({ url: 'v3/business/front/cart/checkedCarts', data })

export const deleteCarts = (data: CartLines) =>
  act<CartData>({ url: 'v3/business/front/cart/deleteCarts', data })

/** Moves the lines' goods from the cart to the favourites. */
export const moveToCollection = (data: CartLines) =>
  act<CartData>({ url: 'v3/business/front/cart/moveToCollection', data })

export const changePromotion = (data: CartPart & { cartId: Id, promotionDescription: string, promotionId: Id, promotionType: PromotionType }) =>
  act<CartData>({ url: 'v3/business/front/cart/changePromotion', data })

/** Removes lines that can't be bought any more: those in `cartIds`, or all. */
export const emptyInvalid = (data: CartPart & { cartIds?: string }) =>
  act<never>({ url: 'v3/business/front/cart/emptyInvalid', data })

/** Number of lines in a cart. */
export const cartNum = (cartScene: CartScene) =>
  ask<number>({ url: 'v3/business/front/cart/cartNum', data: { cartScene, ...cartScene === 'o2o' && { storeId: 0 } } })
