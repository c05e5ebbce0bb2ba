import { DeliverMethod } from '@/api/business'
import { EffectivePeriod, EffectiveType } from '@/api/goods'
import { TimePeriodType, type SlotDay, type StoreDetail, type TimeSlot } from '@/api/seller'
import type { GoodsVerifyInfo } from '@/api/sellerGoods'
import { isWithinHours } from '@/utils/businessHours'
import { format, localTime, mallNow } from '@/utils/common'
import { placesIn } from './closedStore'
import type { SameCityMethod, StoreTime } from './order'

/** A time that can be chosen; `immediateDelivery` is as soon as possible. */
export interface Slot extends Pick<StoreTime, 'startTime' | 'endTime' | 'immediateDelivery'> { text: string }

export interface BookingDay extends Pick<SlotDay, 'year' | 'day' | 'remark'> {
  slots: Slot[]
  /** Whether the store offers a time on this day. */
  isFree: boolean
}

const now: Slot = { text: '立即配送', immediateDelivery: true }
const wholeDay: Slot = { text: '全天', startTime: '全天' }

const slotOf = ({ startTime, endTime, remark = '' }: TimeSlot, periodType?: TimePeriodType): Slot =>
  ({ startTime, endTime, text: periodType === TimePeriodType.Moments ? startTime + remark : `${startTime} - ${endTime}` })

/** Whether a time has passed since it was offered: a checkout may stay open for hours. */
export const isOver = ({ year, day, startTime = '', endTime = '' }: StoreTime, moment = new Date(mallNow())) => {
  // "22:00 - 00:00" ends at midnight, which counts as 24:00 of the same day.
  const end = endTime && endTime < startTime ? '24:00' : endTime || startTime
  return startTime !== '' && `${Number(year)}-${day} ${end}` <= format(moment, 'yyyy-MM-dd hh:mm')
}

const daysOf = (days: SlotDay[] = [], periodType: TimePeriodType | undefined, moment: Date, isNow = (_: SlotDay) => false): BookingDay[] => days.map((row) => {
  const { year, day, remark } = row
  const times = (row.timeList || []).filter((time) => !isOver({ year, day, ...time }, moment))
  const slots = periodType === TimePeriodType.Days ? [wholeDay] : times.map((time) => slotOf(time, periodType))
  return { year, day, remark, slots: isNow(row) ? [now, ...slots] : slots, isFree: isNow(row) || times.length > 0 }
})

const isStoreOpenNow = (store: StoreDetail, moment: Date) =>
  isWithinHours((placesIn(store).find((place) => place && 'businessTimeInfo' in place) ?? store) as StoreDetail, moment)

/** The days on which a same-city store delivers or can be visited. While the store is open, immediate delivery is offered, too. `rules` of a service: see `visitDays`. */
export const bookingDays = (store: StoreDetail, method: SameCityMethod | 0, moment: Date, rules?: Partial<GoodsVerifyInfo>): BookingDay[] => {
  if (method !== DeliverMethod.SameCity) return daysOf(visitDays(store.selfDayList, rules, moment.getTime()), store.timePeriodType, moment)
  const today = isStoreOpenNow(store, moment) && format(moment, 'yyyy-MM-dd')
  return daysOf(store.dayList, store.deliveryTimePeriodType, moment, ({ year, day }) => `${Number(year)}-${day}` === today)
}

const hour = 3_600_000

/** Start and end of the period in which a service can be used if it is paid for now, in ms. */
const validityOf = (rules: Partial<GoodsVerifyInfo>, now: number): [from: number, until: number] => {
  const { effectiveType, effectiveHour, effectivePeriod, effectiveDay, effectiveStartTime, effectiveEndTime } = rules
  const midnightAfter = (time: number) => new Date(time).setHours(24, 0, 0, 0)
  const from = effectiveType === EffectiveType.NextDay ? midnightAfter(now) : now + (effectiveType === EffectiveType.Later ? Number(effectiveHour) * hour : 0)
  if (effectivePeriod === EffectivePeriod.FirstDay) return [from, midnightAfter(from)]
  if (effectivePeriod === EffectivePeriod.Days) return [from, from + Number(effectiveDay) * 24 * hour]
  if (effectivePeriod !== EffectivePeriod.Dates) return [from, Infinity]
  return [Math.max(from, localTime(effectiveStartTime)?.getTime() ?? 0), localTime(effectiveEndTime)?.getTime() ?? Infinity]
}

/** Whether a service expires before a buyer who pays now can use it. */
export const isExpired = (rules: Partial<GoodsVerifyInfo>, now = mallNow()) => {
  const [from, until] = validityOf(rules, now)
  return until <= from
}

/**
 * The store's days for a visit, without the times at which the service can't be used. Empty if the service is valid only later.
 * If it has expired, the days stay, but without times.
 */
export const visitDays = (days: SlotDay[] = [], rules?: Partial<GoodsVerifyInfo>, now = mallNow()): SlotDay[] => {
  if (!rules) return days
  if (isExpired(rules, now)) return days.map((row) => ({ ...row, timeList: [] }))
  const [from, until] = validityOf(rules, now)
  const isValid = ({ year, day }: SlotDay) => ({ startTime }: TimeSlot) => {
    const start = Number(localTime(`${year}-${day} ${startTime}`))
    return (from <= now || start >= from) && start < until
  }
  if (days.every((row) => (row.timeList || []).every(isValid(row)))) return days
  return days.map((row) => ({ ...row, timeList: (row.timeList || []).filter(isValid(row)) })).filter(({ timeList }) => timeList.length)
}

export const isSameDay = (one: Pick<StoreTime, 'year' | 'day'>, other?: StoreTime) => String(one.year) === String(other?.year) && one.day === other?.day
export const isSameSlot = (one: Slot, other?: StoreTime) =>
  one.immediateDelivery ? Boolean(other?.immediateDelivery) : !other?.immediateDelivery && one.startTime === other?.startTime && one.endTime === other?.endTime

export const timeAt = ({ year, day }: BookingDay, slot?: Slot): StoreTime =>
  ({ year, day, startTime: slot?.startTime, endTime: slot?.endTime, immediateDelivery: slot?.immediateDelivery })

/** The chosen time if it is still available, else the first one. */
export const keptTime = (days: BookingDay[], time?: StoreTime): StoreTime | undefined => {
  const day = days.find((row) => row.isFree && isSameDay(row, time)) ?? days.find(({ isFree }) => isFree) ?? days[0]
  return day && timeAt(day, day.slots.find((slot) => isSameSlot(slot, time)) ?? day.slots[0])
}

/** "2024-05-01 10:00-11:00" */
export const timeText = ({ year, day, startTime, endTime }: StoreTime) =>
  `${year}-${day} ${startTime}${endTime ? `-${endTime}` : ''}`

/** The time that an order names as `text`, if it is still offered. */
export const bookedTime = (days: BookingDay[], text?: string) =>
  days.flatMap((day) => day.slots.map((slot) => timeAt(day, slot))).find((time) => !time.immediateDelivery && timeText(time) === text)
