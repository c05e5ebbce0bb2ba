import { expect, it } from 'vitest'
import type { GoodsRow } from '@/api/goods'
import { toggled, withoutMarks } from './linkedGoods'

const goods = (defaultProductId: number) => ({ goodsId: defaultProductId, defaultProductId, goodsName: '' }) as GoodsRow
const choice = [1, 2, 3].map(goods)
const ids = (rows?: GoodsRow[]) => rows?.map(({ goodsId }) => goodsId)

it('adds goods to the selection up to the limit, or removes them', () => {
  expect(ids(toggled(choice, goods(4), 3))).toBeUndefined()
  expect(ids(toggled(choice, goods(4), 0))).toEqual([1, 2, 3, 4])
  expect(ids(toggled(choice, goods(2), 3))).toEqual([1, 3])
  // A stored work has the product's ID in another field, and as a string.
  expect(ids(toggled(choice, { goodsId: 2, productId: '2', goodsName: '' }, 3))).toEqual([1, 3])
})

it('removes only search highlights from a name', () => {
  const name = '<font color="red">手机</font>壳 <b>M</b> <font>白</font>'
  expect(withoutMarks({ ...goods(1), goodsName: name }).goodsName).toBe('手机壳 <b>M</b> 白')
})
