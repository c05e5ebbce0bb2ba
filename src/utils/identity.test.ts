import { expect, it } from 'vitest'
import { sellerStart } from './identity'

it.each([
  [{ storeId: 5 }, '/vendor/index/storeIndex'],
  [{ storeId: 5, applyState: null }, '/vendor/index/storeIndex'],
  [{ storeId: 5, pointId: 1 }, '/vendor/index/index'],
  [{ applyState: 0 }, '/vendor/switch/settleType'],
  [{ applyState: '0' }, '/vendor/switch/settleType'],
  [{ applyState: '3' }, '/vendor/switch/storeEntry'],
  [{ storeId: 5, applyState: 0 }, undefined],
  [{}, undefined],
])('a seller with %o starts at %s', (record, path) => {
  expect(sellerStart(record)).toBe(path)
})
