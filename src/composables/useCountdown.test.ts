import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { formatDuring, formatMinutes, readMoment, timeParts, useCountdown } from './useCountdown'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 0, 31, 12, 0, 0) }))
afterEach(() => void vi.useRealTimers())

const start = () => {
  const onEnd = vi.fn()
  const scope = effectScope()
  return { onEnd, scope, ...scope.run(() => useCountdown(onEnd))! }
}

test.each([undefined, null, '', 0, '2024-01-31 11:59:59', '2024-01-31 12:00:00'])('doesn\'t count down to the past or missing time %j', (moment) => {
  const { countTo, onEnd, seconds } = start()
  countTo(moment)
  vi.advanceTimersByTime(10_000)
  expect([seconds.value, onEnd.mock.calls.length]).toEqual([0, 0])
})

test('calls the end handler once when the time is reached', () => {
  const { countTo, onEnd, seconds } = start()
  countTo('2024-01-31 13:00:00')
  countTo('2024-01-31 12:00:03')
  vi.advanceTimersByTime(1000)
  expect(seconds.value).toBe(2)
  vi.advanceTimersByTime(7200_000)
  expect(onEnd).toHaveBeenCalledOnce()
})

test('stops when the page closes', () => {
  const { countFrom, onEnd, scope } = start()
  countFrom('5')
  scope.stop()
  vi.advanceTimersByTime(10_000)
  expect(onEnd).not.toHaveBeenCalled()
})

test('reads the server\'s dates as local time', () => {
  expect(readMoment('2024-03-05 14:07:09')).toBe(new Date(2024, 2, 5, 14, 7, 9).getTime())
  expect(readMoment('2024/03/05')).toBe(new Date(2024, 2, 5).getTime())
  expect(timeParts(100 * 86400 + 3661)).toEqual({ days: '100', hours: '01', minutes: '01', seconds: '01' })
})

test.each([
  [93_900, '1 天 2 小时 5 分钟 '],
  [86_400, '1 天 0 小时 0 分钟 '],
  [3600, '1 小时 0 分钟 '],
  [120, '2 分钟 '],
  [119, ''],
])('shows %i seconds as "%s"', (seconds, text) => {
  expect(formatMinutes(seconds)).toBe(text)
})

test.each([
  [90_061, '1天1小时01分钟', '1天 1小时 01分'],
  [86_460, '1天0小时01分钟', '1天 0小时 01分'],
  [3600, '1小时00分钟', '1小时 00分'],
  [60, '01分钟', '01分'],
  [59, '59秒', '59秒'],
])('shows %i seconds as "%s" to buyers and "%s" to sellers', (seconds, buyer, seller) => {
  expect([formatDuring(seconds), formatDuring(seconds, ['天 ', '小时 ', '分'])]).toEqual([buyer, seller])
})
