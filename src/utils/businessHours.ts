import type { BusinessHours, BusinessTime, TimeSlot } from '@/api/seller'

/** The periods that have both a start and an end. */
const wholePeriods = (timeList?: TimeSlot[]) => Array.isArray(timeList) ? timeList.filter(({ startTime, endTime }) => startTime && endTime) : []

const entriesOf = ({ businessTimeInfo }: BusinessHours): BusinessTime[] => Array.isArray(businessTimeInfo) ? businessTimeInfo : []

const timesOf = (periods: TimeSlot[]) => periods.map(({ startTime, endTime }) => `${startTime}~${endTime}`).join('、')

/** A row for each entry: the days that it names, and those of its periods that can be shown. */
export const businessTimeList = (hours: BusinessHours) => {
  const isDaily = Number(hours.businessTimeType) === 2
  return entriesOf(hours)
    .filter(({ weeks, timeList }) => isDaily || weeks || timeList?.length)
    .map(({ weeks, timeList }) => ({ day: isDaily ? '每天' : weeks ?? '', periods: wholePeriods(timeList) }))
}

/** All of it in a line: "每天08:00~22:00". */
export const businessTimeSummary = (hours: BusinessHours) => {
  const list = businessTimeList(hours)
  if (!list.length) return hours.businessTimeTypeValue ?? ''
  return list.filter(({ periods }) => periods.length).map(({ day, periods }) => day + timesOf(periods)).join(' ')
}

/** The same behind the kind of hours: "按星期 周一,周二 09:00~12:00、14:00~18:00". */
export const businessTimeText = (hours: BusinessHours) => {
  const type = Number(hours.businessTimeType)
  const entries = type === 2 || type === 3 ? entriesOf(hours) : []
  const texts = entries.map(({ weeks, timeList }) => (type === 3 ? ` ${weeks ?? ''} ` : '') + timesOf(wholePeriods(timeList)))
  return ((hours.businessTimeTypeValue ?? '') + texts.join('')).trimEnd()
}

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** "09:30" as minutes of the day; nothing for any other text. */
const minutesOf = (time?: string) => {
  const [, hour, minute] = /^\s*(\d{1,2}):([0-5]\d)\s*$/.exec(time ?? '') ?? []
  const minutes = Number(hour) * 60 + Number(minute)
  return minutes <= 1440 ? minutes : undefined
}

const covers = ({ startTime, endTime }: TimeSlot, minute: number) => {
  const start = minutesOf(startTime)
  const end = minutesOf(endTime)
  if (start === undefined || end === undefined) return false
  return minute >= start && minute < (end === 0 && start > 0 ? 1440 : end)
}

/** Whether a moment, on the phone's clock, lies within the hours. Whether the store is open now the mall tells: `close`. */
export const isWithinHours = (hours: BusinessHours, moment: Date) => {
  const type = Number(hours.businessTimeType)
  if (type === 1) return true
  const weekday = weekdays[moment.getDay()]!
  const isMeant = ({ weeks }: BusinessTime) => type === 2 || type === 3 && (weeks ?? '').split(/[,，、\s]+/).includes(weekday)
  const minute = moment.getHours() * 60 + moment.getMinutes()
  return entriesOf(hours).filter(isMeant).some(({ timeList }) => (timeList ?? []).some((period) => covers(period, minute)))
}
