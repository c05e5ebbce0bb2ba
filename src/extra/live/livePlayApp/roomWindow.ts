import type { Id } from '@/api/goods'

const keepWindowSize = 3
const keepPrevCount = 1

/** The rooms that are kept loaded: the current one, one before it and one after it; at either end of the list, two on the other side. */
export const windowOf = (history: number[], current: number) => {
  const start = Math.min(Math.max(current - keepPrevCount, 0), Math.max(history.length - keepWindowSize, 0))
  return { start, ids: history.slice(start, start + keepWindowSize) }
}

/** The rooms of a batch that aren't known yet. */
export const newRooms = (history: number[], ids: Id[]) =>
  [...new Set(ids.map(Number))].filter((id) => id && !history.includes(id))
