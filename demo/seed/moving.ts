import type { Mall } from '../mall'
import { hour } from '../time'

/**
 * Gives a record a start and an end so many hours from the present hour. They move on with the clock: what runs
 * when the mall opens still runs the next day, and what is announced stays announced.
 */
export const moving = <T extends object>(now: () => number, from: number, to: number, record: T): T & { startTime: number, endTime: number } => {
  const at = (hours: number) => ({ get: () => (Math.floor(now() / hour) + hours) * hour, enumerable: true, configurable: true })
  return Object.defineProperties(record, { startTime: at(from), endTime: at(to) }) as T & { startTime: number, endTime: number }
}

/** The mall at an earlier moment: what people were told and paid back then is long forgotten. */
export const backThen = (mall: Mall, time: number): Mall => ({
  ...mall, clock: { ...mall.clock, now: () => time }, promoterOrders: [], balanceLog: [], notices: [], storeNotices: [], refusedNotices: {}, refusedStoreNotices: {},
})
