import { expect, it } from 'vitest'
import { goodsFields, orderPrices, readQuery } from './searchParams'

it.each([
  ['连衣裙', '连衣裙'],
  [encodeURIComponent('连衣裙'), '连衣裙'],
  [encodeURIComponent(encodeURIComponent('100%棉')), '100%棉'],
  ['100%棉', '100%棉'],
  [encodeURIComponent('100%棉'), '100%棉'],
  [undefined, ''],
])('reads the keyword %s', (keyword, text) => {
  expect(readQuery({ keyword }).keyword).toBe(text)
})

it.each([['3', ['3']], ['3%2C4', ['3', '4']], ['', []], [undefined, []]])('reads the brands %s', (brandId, ids) => {
  expect(readQuery({ brandId }).brandId).toEqual(ids)
})

it('sends only the filters that are set', () => {
  const params = readQuery({ categoryId: '1,2', brandId: '3,4', goodsIds: '5%2C6', lowPrice: '0', target: 'x' })
  const values = [{ attributeValue: '红', valueId: 7 }, { attributeValue: '大', valueId: 8 }]
  expect(goodsFields(params, values, {})).toEqual({ categoryIds: '1,2', brandIds: '3,4', goodsIds: '5,6', lowPrice: '0', attributeInfo: '7,8' })
})

it('sends the district only for same-city goods', () => {
  const place = { latitude: 30.2, longitude: 120.1, districtCode: '330106000000' }
  expect(goodsFields(readQuery({ shopType: '1' }), [], place)).toEqual({ shopType: '1', latitude: 30.2, longitude: 120.1 })
  expect(goodsFields(readQuery({ shopType: '2' }), [], place)).toMatchObject({ districtCode: '330106', latitude: 30.2 })
})

it.each([
  [{ lowPrice: 50, highPrice: 20 }, { lowPrice: 20, highPrice: 50 }],
  [{ lowPrice: '9', highPrice: '10' }, { lowPrice: '9', highPrice: '10' }],
  [{ lowPrice: '50', highPrice: '' }, { lowPrice: '50', highPrice: '' }],
])('puts the lower price first in %o', (prices, ordered) => {
  orderPrices(prices)
  expect(prices).toEqual(ordered)
})
