import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/shell'
import { readPromoter } from './promoterKey'

beforeEach(() => storage.remove('storeId'))

test.each([
  [{ u: 'OA==' }, 'OA==', undefined],
  [{ scene: encodeURIComponent(encodeURIComponent('15,7')) }, 15, '7'],
  [{ scene: '15' }, 15, undefined],
])('%j leads to the shop of %s and registers with the store %s', (query, key, storeId) => {
  expect(readPromoter(query)).toBe(key)
  expect(storage.get('storeId')).toBe(storeId)
})
