import { computed, onScopeDispose, ref, type Ref } from 'vue'
import type { Paged, PageQuery } from '@/api/paged'
import { toast, TransportError, useMissingPart } from '@/shell'
import type { Answer } from '@/utils/request'

/** The states that the list footer `loadingState` draws. */
export type ListState = 'first_loading' | 'loading' | 'allow_loading_more' | 'failed' | 'no_more_data'

interface Options<Data, Row> {
  pageSize?: number
  /** False waits for the first `refresh` or `restart`. */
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

const hasMore = ({ pagination }: Page) =>
  Boolean(pagination) && Number(pagination!.current) * Number(pagination!.pageSize) < Number(pagination!.total)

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
  let question = 0

  const load = async (isOther = false) => {
    const mine = ++question
    const current = next
    state.value = rows.value.length ? 'loading' : 'first_loading'
    const answer = await ask({ current, pageSize }).catch(silence)
    if (mine !== question) return
    if (answer?.state !== 200) {
      if (isOther) rows.value = []
      state.value = 'failed'
      if (answer) onRefused(answer)
      return
    }
    take(current, current === 1 ? [] : rows.value, answer.data)
  }

  const take = (current: number, before: Row[], data = {} as Data) => {
    rows.value = [...before, ...rowsOf(data) ?? []]
    held = current
    const isMore = hasMore(data)
    if (isMore) next = current + 1
    state.value = isMore ? 'allow_loading_more' : 'no_more_data'
    onData?.(data)
  }

  /** The next page, unless one is on its way or none is left. */
  const loadMore = async () => {
    if (state.value === 'allow_loading_more' || state.value === 'failed') await load()
  }
  /** For who comes back to a list: its next page, or the only one again. */
  const proceed = () => state.value === 'no_more_data' && held < 2 ? reload() : loadMore()
  /** Starts again at page 1; the rows stay until its answer is there. */
  const refresh = () => {
    part.clear()
    next = 1
    return load()
  }
  /** The same for another question, such as a new search word: the rows go at once. */
  const restart = () => {
    rows.value = []
    return refresh()
  }
  /** The same where the old rows may stay until the answer is there, such as behind another tab; when none comes, they go. */
  const change = () => {
    next = 1
    return load(true)
  }

  /**
   * Reads all pages again. The old rows stay until the last one is there, and with them the place on the screen; when it doesn't
   * come, the page tells that they may be old.
   */
  const reload = async (): Promise<void> => {
    if (!held) return refresh()
    part.clear()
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
        return part.report(reload)
      }
      if (current === held || !hasMore(answer.data)) return take(current, fresh, answer.data)
      fresh.push(...rowsOf(answer.data) ?? [])
    }
  }

  onScopeDispose(() => void question++)
  if (immediate) void load()

  /** True once the server has said that there is nothing. */
  const isEmpty = computed(() => state.value === 'no_more_data' && !rows.value.length)
  return { rows, state, isEmpty, loadMore, proceed, refresh, restart, change, reload }
}
