import { isAmong } from '@/api/codes/code'
import { BusinessTimeType } from '@/api/codes/seller'
import type { BusinessHours, BusinessTime, TimeSlot } from '@/api/seller'

/** The periods that have both a start and an end. */
const wholePeriods = (timeList?: TimeSlot[]) => Array.isArray(timeList) ? timeList.filter(({ startTime, endTime }) => startTime && endTime) : []

const entriesOf = ({ businessTimeInfo }: BusinessHours): BusinessTime[] => Array.isArray(businessTimeInfo) ? businessTimeInfo : []

const timesOf = (periods: TimeSlot[]) => periods.map(({ startTime, endTime }) => `${startTime}~${endTime}`).join('、')

/** One row per entry: its days, and its periods that have both a start and an end. */
export const businessTimeList = (hours: BusinessHours) => {
  const isDaily = hours.businessTimeType === BusinessTimeType.Daily
  return entriesOf(hours)
    .filter(({ weeks, timeList }) => isDaily || weeks || timeList?.length)
    .map(({ weeks, timeList }) => ({ day: isDaily ? '每天' : weeks ?? '', periods: wholePeriods(timeList) }))
}

/** The business hours in one line, such as "每天08:00~22:00". */
export const businessTimeSummary = (hours: BusinessHours) => {
  const list = businessTimeList(hours)
  if (!list.length) return hours.businessTimeTypeValue ?? ''
  return list.filter(({ periods }) => periods.length).map(({ day, periods }) => day + timesOf(periods)).join(' ')
}

/** The business hours in one line, after their type: "按星期 周一,周二 09:00~12:00、14:00~18:00". */
export const businessTimeText = (hours: BusinessHours) => {
  const type = hours.businessTimeType
  const entries = isAmong(type, BusinessTimeType.Daily, BusinessTimeType.ByWeekday) ? entriesOf(hours) : []
  const texts = entries.map(({ weeks, timeList }) => (type === BusinessTimeType.ByWeekday ? ` ${weeks ?? ''} ` : '') + timesOf(wholePeriods(timeList)))
  return ((hours.businessTimeTypeValue ?? '') + texts.join('')).trimEnd()
}

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** "09:30" as minutes since midnight; undefined for any other text. */
const minutesOf = (time?: string) => {
  const [, hour, minute] = /^\s*(\d{1,2}):([0-5]\d)\s*$/.exec(time ?? '') ?? []
  const minutes = Number(hour) * 60 + Number(minute)
  return minutes <= 1440 ? minutes : undefined
}

/** `minute` counts from the midnight at which the period's day begins. A period such as "18:00~02:00" ends on the next day. */
const covers = ({ startTime, endTime }: TimeSlot, minute: number) => {
  const start = minutesOf(startTime)
  const end = minutesOf(endTime)
  if (start === undefined || end === undefined) return false
  return minute >= start && minute < (end < start ? end + 1440 : end)
}

/** Whether a moment, in the phone's time, is within the business hours. To find out whether the store is open now, use the server's field `close`. */
export const isWithinHours = (hours: BusinessHours, moment: Date) => {
  const type = hours.businessTimeType
  if (type === BusinessTimeType.AllDay) return true
  const isMeant = ({ weeks }: BusinessTime, weekday: string) =>
    type === BusinessTimeType.Daily || type === BusinessTimeType.ByWeekday && (weeks ?? '').split(/[,，、\s]+/).includes(weekday)
  const isOpenAt = (minute: number, day: number) => entriesOf(hours)
    .some((entry) => isMeant(entry, weekdays[day % 7]!) && (entry.timeList ?? []).some((period) => covers(period, minute)))
  const minute = moment.getHours() * 60 + moment.getMinutes()
  return isOpenAt(minute, moment.getDay()) || isOpenAt(minute + 1440, moment.getDay() + 6)
}
