import type { SignDay } from '@/api/promotion'
import { localTime, mallNow } from '@/utils/common'

export const pageLength = 8

/** A screen shows eight days. */
export const formatMutipleDay = (days: SignDay[]) =>
  Array.from({ length: Math.ceil(days.length / pageLength) }, (_, page) => days.slice(page * pageLength, (page + 1) * pageLength))

/** Today's index among the days; 0 when today isn't one of them. */
export const placeOfToday = (days: SignDay[], now = new Date(mallNow())) =>
  Math.max(0, days.findIndex(({ date }) => localTime(date)?.toDateString() === now.toDateString()))

/** Number of days signed in a row until today. A run of `continueNum` days earns a bonus; a longer run is counted without them. */
export const countDay = (days: SignDay[], continueNum: number, today: number) => {
  const missed = days.slice(0, today + 1).reverse().findIndex(({ signRecordState }) => signRecordState !== 2)
  const count = missed < 0 ? Math.min(today + 1, days.length) : missed
  return count > continueNum ? count - continueNum : count
}
