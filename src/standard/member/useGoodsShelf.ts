import { computed, ref } from 'vue'
import type { Paged, PageQuery } from '@/api/paged'
import { usePagedList } from '@/composables/usePagedList'
import { onShow } from '@/shell'
import { checkPaginationHasMore, msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** A list of a member's goods, read anew whenever its page shows. */
export const useGoodsShelf = <Row>(ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>) => {
  /** Nothing more is to come: recommendations follow. */
  const isWhole = ref(false)
  const { rows, state, loadMore, refresh, reload } = usePagedList<Paged<Row>, Row>(ask, {
    immediate: false,
    onData: ({ pagination }) => void (isWhole.value = !checkPaginationHasMore(pagination)),
    onRefused: (answer) => {
      isWhole.value = true
      msg(answer.msg)
    },
  })
  onShow(refresh)

  /** Without a row that the server has removed. The pages to come have moved up by it. */
  const showRest = (rest: Row[]) => {
    rows.value = rest
    if (!isWhole.value) void reload()
  }
  const showNone = () => {
    rows.value = []
    isWhole.value = true
  }
  const footState = computed(() => isWhole.value ? 'no_more_data' : state.value)
  return { rows, isWhole, footState, loadMore, showRest, showNone }
}
