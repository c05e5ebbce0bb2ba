import { BusinessTimeType, TimePeriodType } from '@/api/codes/seller'
import type { Store } from '../records'
import { day, dayText } from '../time'

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** Opening hours of a store or pickup point. */
export const businessHours = ({ hours = [] }: Pick<Store, 'hours'>) => {
  const businessTimeType = !hours.length ? BusinessTimeType.AllDay
    : hours.every((row) => row.weeks.length === 7) ? BusinessTimeType.Daily : BusinessTimeType.ByWeekday
  return {
    businessTimeType,
    businessTimeTypeValue: ['', '全天营业', '每天', '按星期'][businessTimeType],
    businessTimeInfo: hours.map(({ weeks, from, to }) => ({
      weeks: businessTimeType === BusinessTimeType.Daily ? undefined : weeks.map((number) => weekdays[number % 7]).join(','),
      timeList: [{ startTime: from, endTime: to }],
    })),
  }
}

const two = (hour: number) => `${String(hour).padStart(2, '0')}:00`

/** Bookable delivery times for five days, from 9 to 21 o'clock. The fourth day is fully booked. */
export const bookingDays = (now: number, slots?: TimePeriodType) => !slots ? [] : Array.from({ length: 5 }, (_, ahead) => {
  const [year, ...rest] = dayText(now + ahead * day).split('-')
  const first = ahead ? 9 : Math.max(9, new Date(now).getHours() + 1)
  const times = Array.from({ length: Math.max(0, 21 - first) }, (_, index) => first + index)
  const timeList = slots === TimePeriodType.Days ? [{ startTime: two(9), endTime: two(21) }] : times.map((hour) => slots === TimePeriodType.Moments
    ? { startTime: two(hour), remark: '前送达' }
    : { startTime: two(hour), endTime: two(hour + 1) })
  return {
    year,
    day: rest.join('-'),
    remark: ['今天', '明天'][ahead] ?? weekdays[new Date(now + ahead * day).getDay()],
    timeList: ahead === 3 ? [] : timeList,
  }
})
