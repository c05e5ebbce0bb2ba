import type { GoodsRow } from '@/api/goods'

/** Product ID of goods: the server's lists use different fields. */
const productOf = ({ defaultProductId, productId }: GoodsRow) => defaultProductId || productId

export const isSameGoods = (one: GoodsRow, other: GoodsRow) => String(productOf(one)) === String(productOf(other))

/** Returns the choice after a tap on `goods`, which selects or deselects them. Undefined if no more goods can be selected. A `limit` of 0 means no limit. */
export const toggled = (choice: GoodsRow[], goods: GoodsRow, limit: number): GoodsRow[] | undefined => {
  const rest = choice.filter((other) => !isSameGoods(other, goods))
  if (rest.length < choice.length) return rest
  return limit && choice.length >= limit ? undefined : [...choice, goods]
}

/** Removes the HTML tags that highlight the search word in the name. */
export const withoutMarks = (goods: GoodsRow): GoodsRow =>
  ({ ...goods, goodsName: goods.goodsName.replace(/<font color="red">|<font>|<\/font>/g, '') })

/** Comma-separated goods IDs for the server; two products of the same goods count once. */
export const goodsIdsOf = (choice: GoodsRow[]) => [...new Set(choice.map(({ goodsId }) => goodsId))].join()
