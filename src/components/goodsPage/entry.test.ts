import { expect, it } from 'vitest'
import { readEntry } from './entry'

const plain = { goodsId: '', isSameCity: false, liveId: 0, u: '' }

it.each([
  [{ scene: '123,45,2' }, { productId: '123', goodsId: '45', isSameCity: true, liveId: 0, u: '' }],
  [{ scene: encodeURIComponent(encodeURIComponent('123,45,8')), u: 'x', liveId: '9' }, { productId: '123', goodsId: '45', isSameCity: false, liveId: 0, u: '8' }],
  [{ scene: '123,45', productId: '124' }, { ...plain, productId: '124', goodsId: '45' }],
  [{ scene: '123,45' }, { ...plain, productId: '123', goodsId: '45' }],
  [{ productId: '1', shopType: '2', isLive: '9' }, { ...plain, productId: '1', isSameCity: true, liveId: 9 }],
  [{ productId: '1', shopType: '1', liveId: '0', u: 'MTI%3D' }, { ...plain, productId: '1', u: 'MTI=' }],
  [{ productId: '1', u: '100%' }, { ...plain, productId: '1', u: '100%' }],
])('reads the page\'s query %o', (query, entry) => {
  expect(readEntry(query)).toEqual(entry)
})
