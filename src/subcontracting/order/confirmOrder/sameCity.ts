import type { SlotDay, StoreDetail } from '@/api/seller'
import type { SameCityMethod, StoreTime } from './order'

type Method = Exclude<SameCityMethod, 0>

/** The ways that a same-city store offers, in its own order: 2 pickup, 3 delivery. */
export const methodsOf = ({ deliveryMethod = '' }: StoreDetail): Method[] =>
  deliveryMethod.split(',').map(Number).filter((method): method is Method => method === 2 || method === 3)

/** The way that an order begins with. Virtual goods are always used in the store. */
export const firstMethod = (store: StoreDetail, isVG: number, mType?: string): Method => {
  const methods = methodsOf(store)
  const wantsDelivery = mType === undefined || mType === '1'
  if (isVG === 2) return 2
  if (!methods.includes(3)) return methods.includes(2) ? 2 : 3
  return wantsDelivery || !methods.includes(2) ? 3 : 2
}

/** The first time that is free; whole days have a name in place of one. */
export const firstTime = (days: SlotDay[] = [], periodType?: number): StoreTime | undefined => {
  const free = days.find(({ timeList }) => timeList?.length)
  if (!free) return undefined
  const { startTime, endTime } = Number(periodType) === 1 ? { startTime: '全天' } : free.timeList![0]!
  return { year: free.year, day: free.day, startTime, endTime }
}

export const firstTimeOf = (store: StoreDetail, method: Method) => method === 3
  ? firstTime(store.dayList, store.deliveryTimePeriodType)
  : firstTime(store.selfDayList, store.timePeriodType)
