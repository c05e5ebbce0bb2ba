import { expect, it } from 'vitest'
import { SignState } from '@/api/promotion'
import { countDay, formatMutipleDay, placeOfToday } from './signDays'

/** In `marks`, "1" stands for a day on which the member checked in. */
const days = (marks: string) => [...marks].map((mark, index) => ({ date: `2026-03-${String(index + 1).padStart(2, '0')}`, signRecordState: mark === '1' ? SignState.Signed : SignState.Open }))

it.each([
  ['every day until the bonus', '1111111', 7, 6, 7],
  ['more days than the bonus needs', '111111111', 7, 8, 2],
  ['more than twice as many days', '1'.repeat(15), 7, 14, 8],
  ['today still unsigned', '1111110', 7, 6, 0],
  ['a day was missed', '1110110', 7, 5, 2],
  ['no days', '', 7, 0, 0],
])('counts the days in a row: %s', (_, marks, continueNum, today, count) => {
  expect(countDay(days(marks), continueNum, today)).toBe(count)
})

it('finds today in the list, and splits the list into pages of eight days', () => {
  expect(placeOfToday(days('0'.repeat(20)), new Date(2026, 2, 17, 23, 59))).toBe(16)
  expect(placeOfToday(days('000'), new Date(2026, 4, 1))).toBe(0)
  expect(formatMutipleDay(days('0'.repeat(9))).map((page) => page.length)).toEqual([8, 1])
})
