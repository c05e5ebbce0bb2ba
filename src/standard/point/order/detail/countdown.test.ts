import { expect, test } from 'vitest'
import { endOf, formatDuring } from './countdown'

test.each([
  [{ orderState: 10, createTime: '2025-03-05 10:00:30' }, new Date(2025, 2, 6, 10)],
  [{ orderState: '30', createTime: '2025-03-05 10:00:30', autoReceiveTime: '2025-03-15 08:20:59' }, new Date(2025, 2, 15, 8, 20)],
  [{ orderState: 30, createTime: '2025-03-05 10:00:30' }, undefined],
  [{ orderState: 20, createTime: '2025-03-05 10:00:30' }, undefined],
])('%j ends at %s', (order, end) => {
  expect(endOf(order)).toBe(end?.getTime())
})

test.each([
  [93_900, '1 天 2 小时 5 分钟 '],
  [86_400, '1 天 0 小时 0 分钟 '],
  [3600, '1 小时 0 分钟 '],
  [120, '2 分钟 '],
  [119, ''],
])('%i seconds read "%s"', (seconds, text) => {
  expect(formatDuring(seconds)).toBe(text)
})
