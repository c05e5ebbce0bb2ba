import type { Paged, PageQuery } from '@/api/paged'
import { TransportError } from '@/shell'
import { checkPaginationHasMore } from './common'
import type { Answer } from './request'

/** Looks through a list of the mall, page by page, for the row that `isIt` means; false when it isn't there. Without one of the pages nobody can tell: whether lost or refused, it counts as lost. */
export const findRow = async <Row>(
  ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>,
  isIt: (row: Row) => boolean,
  /** 1 where what is new comes first. */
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
