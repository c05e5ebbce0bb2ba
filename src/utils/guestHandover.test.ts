import { expect, it } from 'vitest'
import { lackingPieces } from './guestHandover'

const cart = (...lines: [productId: number, buyNum: number][]) => ({
  storeCartGroupList: [{ storeId: 1, promotionCartGroupList: [{ cartList: lines.map(([productId, buyNum]) => ({ productId, buyNum })) }] }],
  invalidList: [{ productId: 9, buyNum: 1 }],
})
const pieces = (productId: string | number, buyNum: number, isLive?: number) => ({ productId, buyNum, isLive })

it.each([
  ['no goods', cart(), [pieces(1, 2)], [pieces(1, 2)]],
  ['all the goods already', cart([1, 3], [2, 1]), [pieces('1', 2), pieces(2, 1)], []],
  ['some of the goods', cart([1, 1]), [pieces(1, 2), pieces(3, 1)], [pieces(1, 1), pieces(3, 1)]],
  ['the same goods, but not those from a live room', cart([1, 2]), [pieces(1, 1), pieces(1, 2, 7)], [pieces(1, 1, 7)]],
  ['the goods listed as unavailable', cart(), [pieces(9, 1)], []],
])('adds only the missing pieces to a cart with %s', (_, held, wanted, lacking) => {
  expect(lackingPieces(wanted, held)).toEqual(lacking)
})
