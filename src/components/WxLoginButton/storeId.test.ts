import { expect, it } from 'vitest'
import { normalizeStoreId } from './storeId'

it.each([
  ['storeId%3D12%26a%3D1', '12'],
  ['vid%253D7', '7'],
  ['a=1', 'a=1'],
  ['storeId=', ''],
  ['abc', 'abc'],
  [undefined, ''],
  [12, '12'],
])('reads the registration store %s as "%s"', (stored, storeId) => {
  expect(normalizeStoreId(stored)).toBe(storeId)
})
