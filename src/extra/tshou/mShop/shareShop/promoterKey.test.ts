import { beforeEach, expect, test } from 'vitest'
import { storage } from '@/shell'
import { readPromoter } from './promoterKey'

beforeEach(() => storage.remove('storeId'))

test.each([
  [{ u: 'OA==' }, 'OA==', undefined],
  [{ scene: encodeURIComponent(encodeURIComponent('15,7')) }, 15, '7'],
  [{ scene: '15' }, 15, undefined],
])('%j opens the shop of promoter %s and saves the registration store %s', (query, key, storeId) => {
  expect(readPromoter(query)).toBe(key)
  expect(storage.get('storeId')).toBe(storeId)
})
