import { computed, onScopeDispose, ref, type Ref } from 'vue'
import type { Paged, PageQuery } from '@/api/paged'
import { toast, TransportError, useMissingPart } from '@/shell'
import { checkPaginationHasMore } from '@/utils/common/lists'
import type { Answer } from '@/utils/request'

/** The states that the list footer `loadingState` draws. */
export type ListState = 'first_loading' | 'loading' | 'allow_loading_more' | 'failed' | 'no_more_data'

interface Options<Data, Row> {
  pageSize?: number
  /** Loads the first page at once. With false, nothing is loaded before the first call of `restart`. */
  immediate?: boolean
  /** Returns the rows, if the response doesn't hold them in `list`. */
  rowsOf?: (data: Data) => Row[]
  /** Called with each page's data, for its other fields. */
  onData?: (data: Data) => void
  /** Replaces the default error message. */
  onRefused?: (answer: Answer<Data>) => void
  /** Skips and repeats no row if the number of rows on the server changes between two pages: the loaded pages are then loaded again. */
  isExact?: boolean
  /** Number of pages that a reload requests at the same time: one after another, a long list would stay out of date for seconds. */
  atOnce?: number
}

type Page = Partial<Paged<unknown>>
type RowOf<Data> = Data extends { list?: (infer Row)[] } ? Row : never

const hasMore = ({ pagination }: Page) => pagination !== undefined && checkPaginationHasMore(pagination)

/** Shows no message for a lost response: the list itself offers to load again. */
const silence = (error: unknown) => {
  if (!(error instanceof TransportError)) console.error(error)
}

/**
 * A list that loads page by page: `<loadingState :state="state" @more="loadMore" />`.
 * Only the response to the latest request counts, and after a failure the same page can be loaded again.
 */
export const usePagedList = <Data extends Page, Row = RowOf<Data>>(
  ask: (page: PageQuery) => Promise<Answer<Data>>,
  { pageSize = 10, immediate = true, rowsOf = (data) => data.list as Row[], onData, onRefused = ({ msg }) => toast(msg), isExact = false, atOnce = 5 }: Options<Data, Row> = {},
) => {
  const rows = ref([]) as Ref<Row[]>
  const state = ref<ListState>('first_loading')
  const part = useMissingPart()
  let next = 1
  /** Number of pages that are loaded. */
  let held = 0
  /** Number of rows on the server when the last page was loaded. */
  let total: number | undefined
  /** Whether the rows still belong to the previous filter. */
  let isOld = false
  let question = 0

  const read = (current: number) => ask({ current, pageSize }).catch(silence)

  const load = async () => {
    const mine = ++question
    const current = next
    state.value = rows.value.length ? 'loading' : 'first_loading'
    const answer = await read(current)
    if (mine !== question) return
    if (answer?.state !== 200) {
      if (isOld) rows.value = []
      isOld = false
      state.value = 'failed'
      if (answer) onRefused(answer)
      return
    }
    if (isExact && current > 1 && answer.data.pagination?.total !== total) return reload(current)
    take(current, current === 1 ? [] : rows.value, answer.data)
  }

  const take = (current: number, before: Row[], data = {} as Data) => {
    rows.value = [...before, ...rowsOf(data) ?? []]
    held = current
    total = data.pagination?.total
    isOld = false
    const isMore = hasMore(data)
    if (isMore) next = current + 1
    state.value = isMore ? 'allow_loading_more' : 'no_more_data'
    onData?.(data)
  }

  /** Loads the next page, unless one is loading or none is left. */
  const loadMore = async () => {
    if (state.value === 'allow_loading_more' || state.value === 'failed') await load()
  }
  /** Loads the first page, for example after a change of the filter. With `keepsRows`, the old rows stay until the response arrives; a failure removes them. */
  const restart = (keepsRows = false) => {
    part.clear()
    if (!keepsRows) rows.value = []
    isOld = keepsRows
    held = 0
    next = 1
    return load()
  }

  /**
   * Loads the same pages again, so that the scroll position stays; at the top of the list, the first page is enough.
   * The old rows stay until the last response is there; after a failure, the page shows that they may be out of date.
   */
  const reload = async (pages = held): Promise<void> => {
    part.clear()
    if (!held) return load()
    const mine = ++question
    // State after a failed reload. The reload cancels a next page that is loading, so the user must be able to load that page again.
    const before = state.value === 'no_more_data' ? state.value : 'allow_loading_more'
    const fresh: Row[] = []
    state.value = 'loading'
    let asked: ReturnType<typeof read>[] = []
    for (let current = 1; ; current += 1) {
      if (!asked.length) asked = Array.from({ length: Math.min(atOnce, pages - current + 1) }, (_, index) => read(current + index))
      const answer = await asked.shift()
      if (mine !== question) return
      if (answer?.state !== 200) {
        state.value = before
        if (answer) onRefused(answer)
        return part.report(() => reload(pages), Boolean(answer))
      }
      if (current === pages || !hasMore(answer.data)) return take(current, fresh, answer.data)
      fresh.push(...rowsOf(answer.data) ?? [])
    }
  }

  onScopeDispose(() => void question++)
  if (immediate) void load()

  /** True once the server has returned an empty list. */
  const isEmpty = computed(() => state.value === 'no_more_data' && !rows.value.length)
  return { rows, state, isEmpty, loadMore, reload, restart }
}
