import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useDeadline } from './useDeadline'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('requests the record at growing intervals after the deadline until it has changed', () => {
  const ask = vi.fn()
  const scope = effectScope()
  const { countTo } = scope.run(() => useDeadline(ask))!
  const asked = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000)
    return ask.mock.calls.length
  }
  const end = Date.now() + 3000
  countTo(end)
  expect([asked(3), asked(1)]).toEqual([0, 1])
  // The record hasn't changed yet, so the server is asked again.
  countTo(end)
  expect([asked(1), asked(1)]).toEqual([1, 2])
  // This request gets no response.
  expect([asked(3), asked(1)]).toEqual([2, 3])
  countTo(undefined)
  expect(asked(3600)).toBe(3)

  countTo(end)
  scope.stop()
  expect(asked(3600)).toBe(3)
})
