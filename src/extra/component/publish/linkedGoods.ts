import type { GoodsRow } from '@/api/goods'

/** The mall's lists name a goods' product in different fields. */
export const productOf = ({ defaultProductId, productId }: GoodsRow) => defaultProductId || productId

export const isSameGoods = (one: GoodsRow, other: GoodsRow) => String(productOf(one)) === String(productOf(other))

/** Takes a goods into the choice, or out of it. Undefined when the choice is full; a limit of 0 is none. */
export const toggled = (choice: GoodsRow[], goods: GoodsRow, limit: number): GoodsRow[] | undefined => {
  const rest = choice.filter((other) => !isSameGoods(other, goods))
  if (rest.length < choice.length) return rest
  return limit && choice.length >= limit ? undefined : [...choice, goods]
}

/** A name without the marks of the search that found it. */
export const withoutMarks = (goods: GoodsRow): GoodsRow =>
  ({ ...goods, goodsName: goods.goodsName.replace(/<font color="red">|<font>|<\/font>/g, '') })

/** Of two products of a goods the mall wants to know the goods once. */
export const goodsIdsOf = (choice: GoodsRow[]) => [...new Set(choice.map(({ goodsId }) => goodsId))].join()
