import { expect, it } from 'vitest'
import type { MemberAddress } from '@/api/member'
import { addressesOfOrder, getPreferredAddress } from './addresses'

it.each([
  ['the chosen same-city place before all other addresses', '3', 4, 4],
  ['the address chosen last', '3', undefined, 3],
  ['the default address if the chosen one no longer exists', 99, undefined, 2],
])('selects %s', (_, chosenId, areaId, expected) => {
  const rows = [{ addressId: 1 }, { addressId: 2, isDefault: 1 }, { addressId: 3 }, { addressId: 4 }] as MemberAddress[]
  expect(getPreferredAddress(rows, chosenId, areaId)?.addressId).toBe(expected)
  expect(getPreferredAddress([], chosenId, areaId)).toBeUndefined()
})

it.each([
  ['8号楼,13800000001', [1, 3]],
  ['3幢,2单元,13800000001,浙江省杭州市', [2]],
  ['8号楼,139', []],
  ['', []],
])('finds the address of an order sent to "%s"', (text, found) => {
  const row = (id: number, detailAddress: string, telMobile = '13800000001') => ({ addressId: id, detailAddress, telMobile }) as MemberAddress
  const rows = [row(1, '8号楼'), row(2, '3幢,2单元'), row(3, '8号楼'), row(4, '8号楼', '13900000002')]
  expect(addressesOfOrder(rows, text).map(({ addressId }) => addressId)).toEqual(found)
})
