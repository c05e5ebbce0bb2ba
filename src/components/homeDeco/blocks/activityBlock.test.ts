import { expect, it } from 'vitest'
import { calculateCountdown } from './activityBlock'

const now = new Date('2025-06-01T10:00:00').getTime()

it.each([
  ['2025-06-01 11:30:30', [0, 1, 30]],
  ['2025-06-04 10:00:59', [3, 0, 0]],
  ['2025-06-01 09:59:00', [0, 0, 0]],
  ['soon', [0, 0, 0]],
  [undefined, [0, 0, 0]],
])('the time left until %s is %s (days, hours, minutes)', (end, [days, hours, minutes]) => expect(calculateCountdown(end, now)).toEqual({ days, hours, minutes }))
