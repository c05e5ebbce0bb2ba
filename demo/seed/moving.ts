import type { Mall } from '../mall'
import { hour } from '../time'

/**
 * Adds a start and an end to a record, in hours from the current hour. Both are computed from the
 * current time: a promotion that runs at the server's start still runs the next day, and an announced one stays announced.
 */
export const moving = <T extends object>(now: () => number, from: number, to: number, record: T): T & { startTime: number, endTime: number } => {
  const at = (hours: number) => ({ get: () => (Math.floor(now() / hour) + hours) * hour, enumerable: true, configurable: true })
  return Object.defineProperties(record, { startTime: at(from), endTime: at(to) }) as T & { startTime: number, endTime: number }
}

/** A view of the mall at an earlier time, to create old records. Notifications and balance entries that this causes are discarded. */
export const backThen = (mall: Mall, time: number): Mall => ({
  ...mall, clock: { ...mall.clock, now: () => time }, promoterOrders: [], balanceLog: [], notices: [], storeNotices: [], refusedNotices: {}, refusedStoreNotices: {},
})
