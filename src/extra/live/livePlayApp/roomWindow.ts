import type { Id } from '@/api/goods'

const keepWindowSize = 3
const keepPrevCount = 1

/** The rooms that are kept ready: one before the current, the rest after it; at the end of all, more before it. */
export const windowOf = (history: number[], current: number) => {
  const start = Math.min(Math.max(current - keepPrevCount, 0), Math.max(history.length - keepWindowSize, 0))
  return { start, ids: history.slice(start, start + keepWindowSize) }
}

/** What a batch of rooms adds to those known. */
export const newRooms = (history: number[], ids: Id[]) =>
  [...new Set(ids.map(Number))].filter((id) => id && !history.includes(id))
