import type { BusinessTime, StoreDetail, TimeSlot } from '@/api/seller'
import { placesIn } from './closedStore'

/** "09:30" in minutes since midnight; no number for any other text. */
const minutesOf = (text?: string) => {
  const [, hours, minutes] = /^(\d{1,2}):([0-5]\d)$/.exec(text?.trim() ?? '') ?? []
  const time = Number(hours) * 60 + Number(minutes)
  return time <= 24 * 60 ? time : NaN
}

/** A span that ends at 00:00 ends with the day. */
const covers = ({ startTime, endTime }: TimeSlot, time: number) => {
  const [start, end] = [minutesOf(startTime), minutesOf(endTime)]
  return start <= time && time < (end === 0 && start > 0 ? 24 * 60 : end)
}

const isOn = ({ weeks = '' }: BusinessTime, moment: Date) =>
  weeks.split(/[,，、\s]+/).includes(`周${'日一二三四五六'[moment.getDay()]}`)

/** Whether a store is open at a moment of the phone's clock. A store that doesn't tell its hours counts as closed. */
export const isStoreOpenNow = (store: StoreDetail, moment: Date): boolean => {
  const { businessTimeType, businessTimeInfo } = (placesIn(store).find((place) => place && 'businessTimeInfo' in place) ?? store) as StoreDetail
  const type = Number(businessTimeType)
  if (type !== 2 && type !== 3) return type === 1
  const time = moment.getHours() * 60 + moment.getMinutes()
  return (businessTimeInfo ?? [])
    .filter((row) => type === 2 || isOn(row, moment))
    .some(({ timeList }) => timeList?.some((slot) => covers(slot, time)))
}
