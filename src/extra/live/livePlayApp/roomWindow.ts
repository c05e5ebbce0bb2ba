import type { Id } from '@/api/goods'

const keepWindowSize = 3
const keepPrevCount = 1

/** The rooms that stay loaded: the current room and its two neighbours. At either end of the list, the current room and the two nearest rooms. */
export const windowOf = (history: number[], current: number) => {
  const start = Math.min(Math.max(current - keepPrevCount, 0), Math.max(history.length - keepWindowSize, 0))
  return { start, ids: history.slice(start, start + keepWindowSize) }
}

/** Returns the rooms in `ids` that aren't in `history` yet. */
export const newRooms = (history: number[], ids: Id[]) =>
  [...new Set(ids.map(Number))].filter((id) => id && !history.includes(id))
