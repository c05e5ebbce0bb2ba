import type { CartLine, CartScene } from '@/api/business'
import { ShopType } from '@/api/codes/goods'
import type { GoodsRow, Id } from '@/api/goods'
import { storage, type StoredKey } from '@/shell'
import { useStore } from '@/store'

/** A guest's cart, which the phone stores in the same structure as the server's carts. */
export interface GuestCart {
  storeCartGroupList: GuestStoreGroup[]
  checkedAll: boolean
  invalidList: GuestLine[]
}

interface GuestStore {
  storeId?: Id
  storeName?: string
  /** The live room from which the store's first goods was added. */
  isLive?: Id
}

interface GuestStoreGroup extends GuestStore {
  checkedAll: boolean
  /** Always a single group in a guest's cart. */
  promotionCartGroupList: { cartList: GuestLine[] }[]
}

export interface GuestLine extends Pick<CartLine, 'goodsId' | 'goodsName' | 'productImage' | 'productPrice' | 'productStock' | 'specValues' | 'buyNum'> {
  productId?: Id
  isChecked: 0 | 1
  /** While a login brings a same-city line along: the pieces that the member's cart will have in the end. */
  total?: number
}

const keys = { normal: 'cart_list', o2o: 'o2o_cart_list' } satisfies Record<CartScene, StoredKey>

export const guestCart = (scene: CartScene) => storage.get<Partial<GuestCart>>(keys[scene])

/** Throws when the phone can't store the cart. */
export const saveGuestCart = (scene: CartScene, cart: GuestCart) => storage.save(keys[scene], cart)

/** All lines, each with the store that it belongs to. */
export const guestLines = (cart: Partial<GuestCart> | undefined) =>
  (cart?.storeCartGroupList ?? []).flatMap((store) =>
    store.promotionCartGroupList.flatMap(({ cartList }) => cartList.map((line) => ({ store, line }))))

const isSame = (id: Id | undefined, other: Id | undefined) => String(id) === String(other)

/** Adds a line to the given cart, or to a new one. If the store's group already holds the product, the quantities are added up, and the line is selected again. */
const mergeGuestLine = (cart: Partial<GuestCart> | undefined, store: GuestStore, line: GuestLine): GuestCart => {
  const merged = { storeCartGroupList: [], checkedAll: true, invalidList: [], ...cart }
  const groups: GuestStoreGroup[] = merged.storeCartGroupList
  const known = guestLines(merged).filter((other) => isSame(other.store.storeId, store.storeId) && isSame(other.line.productId, line.productId))
  const group = groups.find(({ storeId }) => isSame(storeId, store.storeId))

  if (known.length) known.forEach((other) => void Object.assign(other.line, { buyNum: Number(other.line.buyNum) + line.buyNum, isChecked: 1 }))
  else if (group) (group.promotionCartGroupList[0] ??= { cartList: [] }).cartList.push(line)
  else groups.push({ ...store, checkedAll: true, promotionCartGroupList: [{ cartList: [line] }] })
  return merged
}

/** Adds a line to the stored cart and returns the cart. Throws when the phone can't store it. */
export const addGuestLine = (scene: CartScene, store: GuestStore, line: GuestLine): GuestCart => {
  const cart = mergeGuestLine(guestCart(scene), store, line)
  saveGuestCart(scene, cart)
  useStore().cartScene = scene
  return cart
}

/** Adds one piece to the cart, from a list of goods. Shows no message. Throws when the phone can't store the cart. */
export const addLocalCart = (goods: Partial<GoodsRow>): GuestCart => {
  const { goodsId, goodsName, productStock, storeId, storeName, isLive } = goods
  return addGuestLine(goods.shopType === ShopType.SameCity ? 'o2o' : 'normal', { storeId, storeName, isLive }, {
    goodsId,
    productId: goods.productId || goods.defaultProductId,
    goodsName,
    productImage: goods.mainImage || goods.goodsImage,
    productPrice: goods.goodsPrice || goods.productPrice,
    productStock,
    buyNum: 1,
    isChecked: 1,
  })
}
