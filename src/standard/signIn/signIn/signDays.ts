import { SignState, type SignDay } from '@/api/promotion'
import { localTime, mallNow } from '@/utils/common'

export const pageLength = 8

/** Splits the days into pages of eight. */
export const formatMutipleDay = (days: SignDay[]) =>
  Array.from({ length: Math.ceil(days.length / pageLength) }, (_, page) => days.slice(page * pageLength, (page + 1) * pageLength))

/** Today's index in the list of days, or 0 if the list doesn't contain today. */
export const placeOfToday = (days: SignDay[], now = new Date(mallNow())) =>
  Math.max(0, days.findIndex(({ date }) => localTime(date)?.toDateString() === now.toDateString()))

/** Number of consecutive days until today on which the member checked in. `continueNum` days earn a bonus; after that, these days no longer count. */
export const countDay = (days: SignDay[], continueNum: number, today: number) => {
  const missed = days.slice(0, today + 1).reverse().findIndex(({ signRecordState }) => signRecordState !== SignState.Signed)
  const count = missed < 0 ? Math.min(today + 1, days.length) : missed
  return count > continueNum ? count - continueNum : count
}
