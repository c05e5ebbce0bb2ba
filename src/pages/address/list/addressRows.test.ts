import { expect, it } from 'vitest'
import type { MemberAddress } from '@/api/member'
import { addressOfOrder } from '@/components/checkout/addresses'
import { shownRows } from './addressRows'

const row = (addressId: number, detailAddress: string, telMobile = '13800000001', deliver = true) =>
  ({ addressId, detailAddress, telMobile, deliver }) as MemberAddress
const rows = [row(1, '8号楼'), row(2, '3幢,2单元'), row(3, '8号楼'), row(4, '8号楼', '13900000002', false)]

it.each([
  ['8号楼,13800000001', 3],
  ['3幢,2单元,13800000001,浙江省杭州市', 2],
  ['8号楼,139', undefined],
  ['', undefined],
])('finds the address of an order sent to "%s"', (text, addressId) => {
  expect(addressOfOrder(rows, text)?.addressId).toBe(addressId)
})

it.each([
  [{}, 4],
  [{ storeId: '7', deliverType: '1' }, 4],
  [{ storeId: '7', deliverType: '3' }, 3],
  [{ storeId: '7' }, 3],
])('for %o, shows %i addresses', (purpose, count) => {
  expect(shownRows(rows, purpose)).toHaveLength(count)
})
