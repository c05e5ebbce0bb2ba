import { format } from '@/utils/common'

export interface PickupDay { title: string, year: number, day: string }
interface PickupSlot { start: string, end: string }
export interface PickupTime { day: PickupDay, slot: PickupSlot, text: string, expressStartTime: string, expressEndTime: string }

/** Days on which a courier can collect the goods. */
export const pickupDays = (now: Date): PickupDay[] => ['今天', '明天', '后天'].map((title, days) => {
  const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() + days)
  return { title, year: date.getFullYear(), day: format(date, 'MM-dd') }
})

export const pickupSlots: PickupSlot[] = [8, 10, 12, 14, 16].map((hour) => {
  const [start, end] = [hour, hour + 2].map((time) => `${String(time).padStart(2, '0')}:00`)
  return { start: start!, end: end! }
})

/** Whether it is too late to choose this time slot. */
export const isOver = ({ title }: PickupDay, { start }: PickupSlot, now: Date) => title === '今天' && start < format(now, 'hh:mm')

export const pickupTime = (day: PickupDay, slot: PickupSlot): PickupTime => ({
  day,
  slot,
  text: `${day.title} ${day.day} ${slot.start}--${slot.end}`,
  expressStartTime: `${day.year}-${day.day} ${slot.start}:00`,
  expressEndTime: `${day.year}-${day.day} ${slot.end}:00`,
})

/** The chosen time with its day named anew; undefined if it is too late for this time. */
export const keptTime = (time: PickupTime | undefined, now: Date): PickupTime | undefined => {
  const day = pickupDays(now).find((other) => other.day === time?.day.day)
  return time && day && !isOver(day, time.slot, now) ? pickupTime(day, time.slot) : undefined
}
