import type { CartLine } from '@/api/business'
import type { GoodsRow } from '@/api/goods'
import { hasActivityPrice } from '@/components/goodsCard'

export interface RowPrice {
  value: number | string
  /** `value` is the super members' price. */
  isSupper: boolean
  /** The price is short enough to leave space for the badge of super members. */
  hasBadge: boolean
}

const isShort = (value: unknown) => String(value).length <= 7

/** Price of goods for this buyer. */
export const goodsPriceOf = (goods: GoodsRow, isSuper: boolean, isCartAdded: boolean): RowPrice => {
  const { superPrice, goodsPrice, productPrice } = goods
  const isSupper = isSuper && Number(superPrice) > 0 && !hasActivityPrice(goods)
  const value = (isSupper ? superPrice : goodsPrice ?? productPrice) ?? 0
  return { value, isSupper, hasBadge: isSupper && !isCartAdded && isShort(value) }
}

/** Price of a cart line. Its badge has less space, beside the stepper. */
export const linePriceOf = ({ productPrice = 0, isSupper }: CartLine): RowPrice =>
  ({ value: productPrice, isSupper: Boolean(isSupper), hasBadge: Boolean(isSupper) && isShort(productPrice) && Number(productPrice) < 10 })
