import { describe, expect, it } from 'vitest'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import { deadlineOf, shownSeconds } from './deadline'

const at = (time: string) => new Date(`2025-06-01T${time}`).getTime()
const group = { startTime: '2025-06-01 10:00:00', endTime: '2025-06-01 12:00:00' }

describe('an activity\'s countdown', () => {
  it.each([
    ['to the start before the activity', { ladderInfo: group }, '09:59:59', '10:00:00'],
    ['to the end during the activity', { ladderInfo: group }, '10:00:00', '12:00:00'],
    ['to the start while the server reports the activity as upcoming', { secKillInfo: { ...group, state: 1 } }, '10:00:30', '10:00:00'],
    ['to the end while the server reports the activity as running', { pinInfo: { ...group, state: 1 } }, '09:59:00', '12:00:00'],
    ['to the end of a presale, by the server\'s remaining time', { preSellInfo: { ...group, distanceEndTime: 90 } }, '11:00:00', '11:01:30'],
    ['to the end of a presale that is over', { preSellInfo: { ...group, distanceEndTime: 0 } }, '13:00:00', '12:00:00'],
  ])('runs %s', (_, activity, now, goal) =>
    expect(deadlineOf(activity as ActivityInfo, at(now))?.time).toBe(at(goal)))

  it('is missing without a time', () => expect(deadlineOf({ pinInfo: { state: 1 } } as ActivityInfo, at('10:00:00'))).toBeUndefined())

  it.each([[90061.5, 90060], [59.2, 58], [0.4, 0], [-5, 0]])('shows %s seconds as %s', (left, shown) =>
    expect(shownSeconds(left * 1000, 0)).toBe(shown))
})
