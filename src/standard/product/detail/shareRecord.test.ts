import { expect, it } from 'vitest'
import type { GoodsDetail } from '@/api/goods'
import { shareRecord } from './shareRecord'

const goods = { goodsId: 2, goodsName: '茶' } as GoodsDetail
const product = { productId: 1, productPrice: '100.00', marketPrice: 120, productStock: 1 }
const base = { goods, product, productId: 1, showPrice: 100, isSameCity: false, liveId: 0, u: '' }

it.each([
  [base, { productPrice: '100.00', marketPrice: 120 }, 'productId=1&goodsId=2'],
  [{ ...base, showPrice: 60, isSameCity: true, liveId: 9, u: 'MTI=' }, { productPrice: 60, marketPrice: '100.00' }, 'productId=1&goodsId=2&shopType=2&liveId=9&u=MTI%3D'],
])('builds the share data for %o', (shared, prices, query) => {
  const record = shareRecord(shared)
  expect(record.defaultProduct).toMatchObject(prices)
  expect(record.miniProgramPath).toBe(`standard/product/detail?${query}`)
  expect(record.miniProgramWebUrl).toMatch(/^https?:\/\/.+[^/]\/standard\/product\/detail\?/)
})
