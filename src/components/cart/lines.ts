import { ProductState, type CartData, type CartLine, type CartStoreGroup } from '@/api/business'
import { effectiveLimit } from '@/utils/o2oPurchaseLimit'

export const storeLines = (store: CartStoreGroup) => store.promotionCartGroupList.flatMap(({ cartList }) => cartList)
export const cartLines = (cart: CartData | undefined) => (cart?.storeCartGroupList ?? []).flatMap(storeLines)

/** Identifies a cart line. A guest's cart is stored on the phone. Its lines have no `cartId`, so the product's id is used. */
export const keyOf = ({ cartId, productId }: CartLine) => String(cartId ?? productId)

export const isShort = ({ productState }: CartLine) => productState === ProductState.ShortOfStock
export const isTicked = ({ isChecked }: CartLine) => isChecked === 1
/** Whether a member's order includes the line. */
export const isOrdered = (line: CartLine) => isTicked(line) && line.productState === ProductState.Available

/** The selected lines and their quantities as a text, to compare two carts. */
export const orderOf = (cart: CartData | undefined) =>
  cartLines(cart).filter(isTicked).map((line) => `${keyOf(line)}*${line.buyNum}`).sort().join()

const areAllTicked = (lines: CartLine[]) => lines.filter((line) => !isShort(line)).every(isTicked)

/** The cart with `lines` changed, or removed if `change` returns undefined. Also updates the "select all" checkboxes. */
export const changeLines = (cart: CartData, lines: CartLine[], change: (line: CartLine) => CartLine | undefined): CartData => {
  const keys = new Set(lines.map(keyOf))
  const changed = (line: CartLine) => keys.has(keyOf(line)) ? change(line) ?? [] : line
  const storeCartGroupList = cart.storeCartGroupList
    .map((store) => {
      const groups = store.promotionCartGroupList.map((group) => ({ ...group, cartList: group.cartList.flatMap(changed) }))
      return { ...store, promotionCartGroupList: groups.filter(({ cartList }) => cartList.length) }
    })
    .filter((store) => store.promotionCartGroupList.length)
    .map((store) => ({ ...store, checkedAll: areAllTicked(storeLines(store)) }))
  return { ...cart, storeCartGroupList, checkedAll: areAllTicked(storeCartGroupList.flatMap(storeLines)) }
}

export const tickLines = (cart: CartData, lines: CartLine[], isOn: boolean) =>
  changeLines(cart, lines, (line) => ({ ...line, isChecked: isOn ? 1 : 0 }))

/** Quantity after a tap on "-"; 0 removes the line. With fewer pieces in stock than in the cart, goes straight down to the stock: the server refuses more. */
export const oneLess = (line: CartLine) => Math.min(line.buyNum - 1, isShort(line) ? line.productStock ?? Infinity : Infinity)

/** The most pieces that a line can hold. Only same-city goods have purchase limits. */
export const mostPieces = (line: CartLine, isSameCity: boolean) => {
  const stock = line.productStock ?? NaN
  return Math.min(Number.isFinite(stock) ? stock : 99_999, 99_999, isSameCity ? effectiveLimit(line) : Infinity)
}
