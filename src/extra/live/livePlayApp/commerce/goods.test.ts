import { expect, test } from 'vitest'
import type { LiveGoods } from '@/api/liveGoods'
import { normalizeSocketPayload } from '../room'
import { findLiveGoodsIndex, getProductList, hasChoice, isSoldOut, readGoodsEvent } from './goods'

const goods = (own: Partial<LiveGoods>) => ({ goodsId: 1, goodsName: '', ...own }) as LiveGoods

test.each<[Partial<LiveGoods>, boolean]>([
  [{ soldOut: 1, videoGoodsStock: 0 }, false],
  [{ soldOut: 0, videoGoodsStock: 5 }, true],
  [{ videoGoodsStock: 0 }, true],
  [{ videoGoodsStock: 3 }, false],
])('%o is sold out: %s', (own, isIt) => expect(isSoldOut(goods(own))).toBe(isIt))

test('creates one product for goods without a product list, with the live room\'s stock', () => {
  const single = goods({ defaultProductId: 7, goodsPrice: '9.90', videoGoodsStock: 2, goodsStock: 80, isSpec: 0 })
  expect(getProductList(single)).toMatchObject([{ productId: 7, productPrice: '9.90', productStock: 2 }])
  expect(hasChoice(single)).toBe(false)
  expect(getProductList(goods({ goodsPrice: 1 }))).toEqual([])
})

test.each([
  ['encoded twice', JSON.stringify(JSON.stringify({ live_id: 3, videoGoods: { goodsId: 5, popState: '0' } })), { liveId: 3, linkState: 0 }],
  ['with the goods as JSON text', { goods: '{"gid":5,"liveId":3}', state: 1 }, { liveId: 3, linkState: 1 }],
  ['without nested goods', { goodsId: 5, linkState: '' }, { liveId: undefined, linkState: undefined }],
  ['without valid data', 'nonsense', { liveId: undefined, linkState: undefined, goods: {} }],
])('reads a goods event %s', (_, payload, event) => expect(readGoodsEvent(normalizeSocketPayload(payload))).toMatchObject(event))

test('finds goods by their own ID or by their ID in the live room', () => {
  const rows = [goods({ goodsId: 1, videoGoodsId: 11 }), goods({ goodsId: '', gid: 2, videoGoodsId: 12 })]
  expect([{ goodsId: '2' }, { videoGoodsId: '11' }, { gid: 3, videoGoodsId: 12 }, {}].map((event) => findLiveGoodsIndex(rows, event))).toEqual([1, 0, 1, -1])
})
