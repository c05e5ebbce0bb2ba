import { expect, it } from 'vitest'
import type { MemberAddress } from '@/api/member'
import { shownRows } from './addressRows'

const rows = [true, true, true, false].map((deliver) => ({ deliver })) as MemberAddress[]

it.each([
  [{}, 4],
  [{ storeId: '7', deliverType: '1' }, 4],
  [{ storeId: '7', deliverType: '3' }, 3],
  [{ storeId: '7' }, 3],
])('for %o, shows %i addresses', (purpose, count) => {
  expect(shownRows(rows, purpose)).toHaveLength(count)
})
