import { expect, test } from 'vitest'
import type { SellerOrder } from '@/api/sellerOrder'
import { cancelMoment } from './countdown'

const at = (day: number, hour: number, minute: number, second = 0) => new Date(2024, 0, day, hour, minute, second).getTime()
const now = at(31, 12, 0)
const unpaid = { orderState: 10, deliverMethod: 1, createTime: '2024-01-30 20:15:30' } as const

test.each<[string, Partial<SellerOrder>, number | undefined]>([
  ['the time that is left', { ...unpaid, remainTime: 90, cancelTime: '2024-02-01 00:00:00' }, now + 90_000],
  ['the moment', { ...unpaid, remainTime: 0, cancelTime: '2024-01-31 12:30:15' }, at(31, 12, 30, 15)],
  ['a day after the order', unpaid, at(31, 20, 15)],
  ['the end of a group buying', { ...unpaid, deliverMethod: undefined, orderType: 102, remainTime: 60, cancelTime: '2024-01-31 12:30:15' }, at(31, 12, 31)],
  ['nothing without a moment', { orderState: 10, deliverMethod: 1 }, undefined],
  ['nothing for a moment that is no date', { ...unpaid, cancelTime: 'soon' }, undefined],
  ['nothing once it is paid', { ...unpaid, orderState: 20, remainTime: 90 }, undefined],
])('an order is cancelled by %s', (_, order, moment) => {
  expect(cancelMoment(order as SellerOrder, now)).toBe(moment)
})
