import { beforeEach, expect, it } from 'vitest'
import { storage } from '@/shell'
import { readSpreader } from './usePhoneLogin'

beforeEach(() => storage.remove('storeId'))

it.each([
  [{ u: 'a%3Db', scene: '1234%252C56' }, undefined, 'a=b', undefined],
  [{ scene: '1234%252C56' }, 'kept', 'kept', undefined],
  [{ scene: '1234%252C56' }, undefined, 1234, '56'],
  [{ scene: '1234' }, undefined, 1234, undefined],
  [{ u: '100%' }, undefined, '100%', undefined],
  [{}, undefined, undefined, undefined],
])('for the query %j and the stored promoter %s, returns the promoter %s and saves the store %s', (query, kept, spreader, storeId) => {
  if (kept) storage.set('u', kept)
  else storage.remove('u')
  expect(readSpreader(query)).toBe(spreader)
  expect(storage.get('storeId')).toBe(storeId)
})
