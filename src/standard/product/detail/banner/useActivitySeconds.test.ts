import { afterEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import { format } from '@/utils/common'
import { useActivitySeconds } from './useActivitySeconds'

vi.mock('@/shell', async (actual) => ({ ...await actual<object>(), onShow: () => {} }))
afterEach(() => vi.useRealTimers())

it('requests an overdue activity at growing intervals, six times at most', async () => {
  vi.useFakeTimers({ now: new Date('2025-06-01T09:59:50') })
  const start = new Date('2025-06-01T10:00:00')
  const upcoming = () => ({ secKillInfo: { state: 1, startTime: format(start, 'yyyy-MM-dd hh:mm:ss'), endTime: '2025-06-01 12:00:00' } }) as ActivityInfo
  const activity = shallowRef(upcoming())
  const asked: number[] = []
  const scope = effectScope()
  scope.run(() => useActivitySeconds(() => activity.value, () => {
    asked.push((Date.now() - start.getTime()) / 1000)
    activity.value = upcoming()
  }))
  for (let second = 0; second < 600; second++) {
    vi.advanceTimersByTime(1000)
    await nextTick()
  }
  scope.stop()
  expect(asked).toEqual([0, 3, 9, 21, 45, 93])
})
