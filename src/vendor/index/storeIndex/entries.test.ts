import { expect, it } from 'vitest'
import { columnsOf, navigatesOf } from './entries'

const names = (isOwnStore: 1 | 2, ...granted: string[]) =>
  navigatesOf({ isOwnStore }, ((menu: string, action?: string) => granted.includes(`${menu}/${action}`)) as never).map(({ name }) => name)

it.each([
  [names(1), []],
  [names(2), ['经营信息', '店铺信息']],
  [names(1, 'order/order_lists', 'bill/lists'), ['店铺结算', '发货管理', '订单管理']],
])('shows %j', (found, wanted) => {
  expect(found).toEqual(wanted)
})

it('uses five columns for three or more shortcuts', () => {
  expect([1, 2, 3, 6, 10].map(columnsOf)).toEqual([1, 2, 5, 5, 5])
})
