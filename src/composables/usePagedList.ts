import { computed, onScopeDispose, ref, type Ref } from 'vue'
import type { Paged, PageQuery } from '@/api/paged'
import { toast, TransportError, useMissingPart } from '@/shell'
import { checkPaginationHasMore } from '@/utils/common/lists'
import type { Answer } from '@/utils/request'

/** The states that the list footer `loadingState` draws. */
export type ListState = 'first_loading' | 'loading' | 'allow_loading_more' | 'failed' | 'no_more_data'

interface Options<Data, Row> {
  pageSize?: number
  /** False waits for the first `restart`. */
  immediate?: boolean
  /** Where the rows are, when the answer doesn't hold them in `list`. */
  rowsOf?: (data: Data) => Row[]
  /** Reads what else a page's answer holds. */
  onData?: (data: Data) => void
  /** In place of showing the server's text. */
  onRefused?: (answer: Answer<Data>) => void
}

type Page = Partial<Paged<unknown>>
type RowOf<Data> = Data extends { list?: (infer Row)[] } ? Row : never

const hasMore = ({ pagination }: Page) => pagination !== undefined && checkPaginationHasMore(pagination)

/** A call that didn't get through says nothing: the list can be asked for again. */
const silence = (error: unknown) => {
  if (!(error instanceof TransportError)) console.error(error)
}

/**
 * A list that loads page by page: `<loadingState :state="state" @more="loadMore" />`.
 * Only the answer to the latest question counts, and after a failure the same page can be asked again.
 */
export const usePagedList = <Data extends Page, Row = RowOf<Data>>(
  ask: (page: PageQuery) => Promise<Answer<Data>>,
  { pageSize = 10, immediate = true, rowsOf = (data) => data.list as Row[], onData, onRefused = ({ msg }) => toast(msg) }: Options<Data, Row> = {},
) => {
  const rows = ref([]) as Ref<Row[]>
  const state = ref<ListState>('first_loading')
  const part = useMissingPart()
  let next = 1
  /** Pages that the rows come from. */
  let held = 0
  /** The rows answer the question before. */
  let isOld = false
  let question = 0

  const load = async () => {
    const mine = ++question
    const current = next
    state.value = rows.value.length ? 'loading' : 'first_loading'
    const answer = await ask({ current, pageSize }).catch(silence)
    if (mine !== question) return
    if (answer?.state !== 200) {
      if (isOld) rows.value = []
      isOld = false
      state.value = 'failed'
      if (answer) onRefused(answer)
      return
    }
    take(current, current === 1 ? [] : rows.value, answer.data)
  }

  const take = (current: number, before: Row[], data = {} as Data) => {
    rows.value = [...before, ...rowsOf(data) ?? []]
    held = current
    isOld = false
    const isMore = hasMore(data)
    if (isMore) next = current + 1
    state.value = isMore ? 'allow_loading_more' : 'no_more_data'
    onData?.(data)
  }

  /** The next page, unless one is on its way or none is left. */
  const loadMore = async () => {
    if (state.value === 'allow_loading_more' || state.value === 'failed') await load()
  }
  /** The first question, or another one. Where the old rows may stay until its answer is there, they go when none comes. */
  const restart = (keepsRows = false) => {
    part.clear()
    if (!keepsRows) rows.value = []
    isOld = keepsRows
    held = 0
    next = 1
    return load()
  }

  /**
   * Asks the same again, page after page, so that the place on the screen stays; for who stands at the top, the first page will do.
   * The old rows stay until the last answer is there; when it doesn't come, the page tells that they may be old.
   */
  const reload = async (pages = held): Promise<void> => {
    part.clear()
    if (!held) return load()
    const mine = ++question
    // A page that was on its way won't arrive any more.
    const before = state.value === 'no_more_data' ? state.value : 'allow_loading_more'
    const fresh: Row[] = []
    state.value = 'loading'
    for (let current = 1; ; current += 1) {
      const answer = await ask({ current, pageSize }).catch(silence)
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

  /** True once the server has said that there is nothing. */
  const isEmpty = computed(() => state.value === 'no_more_data' && !rows.value.length)
  return { rows, state, isEmpty, loadMore, reload, restart }
}
