import { expect, it } from 'vitest'
import { lackingPieces } from './guestHandover'

const cart = (...lines: [productId: number, buyNum: number][]) => ({
  storeCartGroupList: [{ storeId: 1, promotionCartGroupList: [{ cartList: lines.map(([productId, buyNum]) => ({ productId, buyNum })) }] }],
  invalidList: [{ productId: 9, buyNum: 1 }],
})
const pieces = (productId: string | number, buyNum: number, isLive?: number) => ({ productId, buyNum, isLive })

it.each([
  ['an empty cart', cart(), [pieces(1, 2)], [pieces(1, 2)]],
  ['what has arrived, and what was there before', cart([1, 3], [2, 1]), [pieces('1', 2), pieces(2, 1)], []],
  ['a part', cart([1, 1]), [pieces(1, 2), pieces(3, 1)], [pieces(1, 1), pieces(3, 1)]],
  ['the same goods from a store and a live room', cart([1, 2]), [pieces(1, 1), pieces(1, 2, 7)], [pieces(1, 1, 7)]],
  ['what can\'t be bought any more', cart(), [pieces(9, 1)], []],
])('adds to %s only what it lacks', (_, held, wanted, lacking) => {
  expect(lackingPieces(wanted, held)).toEqual(lacking)
})
