import { expect, it } from 'vitest'
import { teamTime } from './teamTime'

it.each([
  [3661, 0.9, '00:00:00:00'],
  [3661, 1, '00:01:01:00'],
  [90000, 1, '01:00:59:59'],
  [5, 4.2, '00:00:00:01'],
  [5, 60, '00:00:00:00'],
])('a team with %s seconds left shows, %s seconds later, %s', (left, passed, text) => expect(teamTime(left, 0, passed * 1000)).toBe(text))
