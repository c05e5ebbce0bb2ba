import type { AskPage } from '@/api/paged'
import { TransportError } from '@/shell'
import { checkPaginationHasMore } from './common'

/** Searches a paged list for the row that `isIt` accepts; false when there is none. Throws a `TransportError` when a page can't be read. */
export const findRow = async <Row>(
  ask: AskPage<Row>,
  isIt: (row: Row) => boolean,
  /** Number of pages to search. 1 is enough to find a new row in a list that begins with the newest rows. */
  pages = Infinity,
): Promise<Row | false> => {
  for (let current = 1; current <= pages; current += 1) {
    const { state, msg, data } = await ask({ current, pageSize: 10 })
    if (state !== 200) throw new TransportError('request:fail refused', msg)
    const row = data.list.find(isIt)
    if (row) return row
    if (!checkPaginationHasMore(data.pagination)) break
  }
  return false
}
