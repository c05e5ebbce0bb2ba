import type { CartLine } from '@/api/business'
import type { GoodsRow } from '@/api/goods'

export interface RowPrice {
  value: number | string
  /** It is the super members' price. */
  isSupper: boolean
  /** There is room to say so. */
  hasBadge: boolean
}

const isShort = (value: unknown) => String(value).length <= 7

/** What a goods costs this buyer. */
export const goodsPriceOf = ({ superPrice, goodsPrice, productPrice }: GoodsRow, isSuper: boolean, isCartAdded: boolean): RowPrice => {
  const isSupper = isSuper && Number(superPrice) > 0
  const value = (isSupper ? superPrice : goodsPrice ?? productPrice) ?? 0
  return { value, isSupper, hasBadge: isSupper && !isCartAdded && isShort(value) }
}

/** The same of a line of the cart, beside its stepper. */
export const linePriceOf = ({ productPrice = 0, isSupper }: CartLine): RowPrice =>
  ({ value: productPrice, isSupper: Boolean(isSupper), hasBadge: Boolean(isSupper) && isShort(productPrice) && Number(productPrice) < 10 })
