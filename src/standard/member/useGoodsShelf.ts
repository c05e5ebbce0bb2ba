import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import type { MarkedGoods } from '@/api/member'
import type { Paged, PageQuery } from '@/api/paged'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { useSweptRow } from '@/composables/useSweptRow'
import { onShow } from '@/shell'
import { checkPaginationHasMore, msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** A list of the member's goods, such as the favourites. The list is loaded again whenever its page is shown. */
export const useGoodsShelf = <Row>(ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>) => {
  /** Whether the whole list is loaded. Recommended goods are then shown below the list. */
  const isWhole = ref(false)
  const { rows, state, loadMore, reload } = usePagedList<Paged<Row>, Row>(ask, {
    immediate: false,
    onData: ({ pagination }) => void (isWhole.value = !checkPaginationHasMore(pagination)),
  })
  onShow(reload)

  const { shut, sweptBy } = useSweptRow<Id>()
  /** The goods whose share sheet is open. */
  const shared = ref<MarkedGoods>()
  const goShare = (goods: MarkedGoods) => {
    shut()
    shared.value = goods
  }

  const { run } = useBusy()
  /** Removes rows on the server, then on the page. Afterwards, the list is loaded again, because its further pages have changed. */
  const remove = async (call: () => Promise<Answer>, restOf: (rows: Row[]) => Row[]) => {
    await run(async () => {
      const answer = await call()
      msg(answer.msg)
      if (answer.state !== 200) return
      shut()
      rows.value = restOf(rows.value)
    })
    void reload()
  }
  const footState = computed(() => isWhole.value ? 'no_more_data' : state.value)
  return { rows, isWhole, footState, loadMore, remove, shared, goShare, sweptBy }
}
