import { expect, test } from 'vitest'
import { endOf } from './countdown'

test.each<[Parameters<typeof endOf>[0], Date | undefined]>([
  [{ orderState: 10, createTime: '2025-03-05 10:00:30' }, new Date(2025, 2, 6, 10)],
  [{ orderState: 30, createTime: '2025-03-05 10:00:30', autoReceiveTime: '2025-03-15 08:20:59' }, new Date(2025, 2, 15, 8, 20)],
  [{ orderState: 30, createTime: '2025-03-05 10:00:30' }, undefined],
  [{ orderState: 20, createTime: '2025-03-05 10:00:30' }, undefined],
])('the end of the countdown for %j is %s', (order, end) => {
  expect(endOf(order)).toBe(end?.getTime())
})
