import { expect, it } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { parcelGoods } from './parcelGoods'

it('tells two sizes of the same goods in an order apart', () => {
  const shoes = (productId: number) => ({ goodsId: 1, productId, goodsName: '跑鞋', goodsBrief: '下雨也不怕' })
  const order = { childOrdersVOS: [{ orderProductListVOList: [
    { productId: 1, specValues: '白色 39' }, { productId: 2, specValues: '白色 41' }, { productId: 3 },
  ] }] } as OrderDetail
  const briefs = parcelGoods([shoes(2), shoes(1), shoes(3)], order).map(({ goodsBrief }) => goodsBrief)
  expect(briefs).toEqual(['白色 41', '白色 39', '下雨也不怕'])
})
