import type { Id, Money, PurchaseLimit } from '@/api/goods'
import { act, ask } from '@/utils/request'

/** "normal" for the mall's goods, "o2o" for those of same-city stores. */
export type CartScene = 'normal' | 'o2o'

/** A promotion that a line can be put under. */
export interface LinePromotion { goodsPromotionId: Id, promotionId: Id, promotionType: number, promotionDes: string }

export interface CartLine extends PurchaseLimit {
  /** A guest's lines have none. */
  cartId?: Id
  goodsId?: Id
  /** Stands in for `goodsId`, as `goodsImage` does for `productImage`. */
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
  /** The live room that it was put in from; 0 or missing for none. Some lines tell it in `isLive` only. */
  liveId?: Id
  isLive?: Id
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
  totalAmount?: Money
  /** The least amounts for delivery and for pickup. */
  goodsMinDeliveryPrice?: Money
  selfAmountLimit?: Id
  /** What the delivery costs, and how far it still is to a free one. Not every store tells. */
  o2oEstimatedDeliveryFee?: Money
  o2oFreeDeliveryRemainAmount?: Money
  o2oFreeDeliveryThreshold?: Id
}

/** The whole cart of a scene, as every call that changes it answers. */
export interface CartData {
  storeCartGroupList: CartStoreGroup[]
  /** Lines that can't be bought any more. */
  invalidList: CartLine[]
  totalAmount?: Money
  /** Of one same-city store: what its least amounts count. */
  goodsAmount?: Money
  totalCheck?: number
  checkedAll?: boolean
  isShowCollectBtn?: boolean
}

export interface Cart<Line = CartLine> {
  storeCartGroupList?: { storeId: Id, promotionCartGroupList?: { cartList?: Line[] }[] }[]
}

/** The cart's scene follows from the goods; same-city goods send their store along, and a live room its id, twice. */
export const addToCart = (data: CartPart & { productId: Id | undefined, number: number, liveId?: Id, isLive?: Id }) =>
  act({ url: 'v3/business/front/cart/add', data })

/** Which cart is meant: "o2o" goes with a store, 0 for the carts of all of them. */
export interface CartPart { cartScene?: CartScene, storeId?: Id }
/** Lines of it; `cartIds` is joined by commas. */
type CartLines = CartPart & { cartIds: string }

export const cartList = (data: CartPart) =>
  ask<CartData>({ url: 'v3/business/front/cart/cartList', data, nothing: { storeCartGroupList: [], invalidList: [] } })

/** The same-city cart of all stores. */
export const o2oCart = () => cartList({ cartScene: 'o2o', storeId: 0 })

export const changeNum = (data: CartPart & { cartId: Id, number: number }) =>
  act<CartData>({ url: 'v3/business/front/cart/changeNum', data })

export const checkedCarts = (data: CartLines & { checked: 0 | 1 }) =>
  act<CartData>({ url: 'v3/business/front/cart/checkedCarts', data })

export const deleteCarts = (data: CartLines) =>
  act<CartData>({ url: 'v3/business/front/cart/deleteCarts', data })

/** Makes favourites of the lines' goods and takes them out of the cart. */
export const moveToCollection = (data: CartLines) =>
  act<CartData>({ url: 'v3/business/front/cart/moveToCollection', data })

export const changePromotion = (data: CartPart & { cartId: Id, promotionDescription: string, promotionId: Id, promotionType: number }) =>
  act<CartData>({ url: 'v3/business/front/cart/changePromotion', data })

/** Takes out lines that can't be bought any more: those named, or all. */
export const emptyInvalid = (data: CartPart & { cartIds?: string }) =>
  act<never>({ url: 'v3/business/front/cart/emptyInvalid', data })

/** How many lines a cart has. */
export const cartNum = (cartScene: CartScene) =>
  ask<number>({ url: 'v3/business/front/cart/cartNum', data: { cartScene, ...cartScene === 'o2o' && { storeId: 0 } } })
