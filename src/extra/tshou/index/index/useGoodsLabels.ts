import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { spreaderGoods, type SpreaderGoods } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { scrollPage } from '@/shell'
import { L } from '@/utils/base'

const pageSize = 20

/** The goods labels above the promoters' home; the goods of a chosen label replace the home. */
export const useGoodsLabels = () => {
  const { data } = useAnswer(() => spreaderGoods({ pageSize }), { immediate: true, onRefused: () => {} })
  const labels = computed(() => data.value?.labelList ?? [])
  const tabInfo = computed(() => labels.value.length
    ? [{ categoryName: L('首页') }, ...labels.value.map(({ labelId, labelName }) => ({ categoryId: labelId, categoryName: labelName }))]
    : [])
  /** 0: the home; -1: a label that was opened by a link and isn't in the bar. */
  const tab_index = ref(0)
  const labelId = ref<Id>()

  const { rows: goodsList, state, isEmpty, loadMore, restart } = usePagedList(
    ({ current }) => spreaderGoods({ labelId: labelId.value, current, pageSize }),
    { immediate: false, rowsOf: (data): SpreaderGoods[] => data.goodsList ?? [] },
  )

  const changeTab = (index: number, id?: Id) => {
    if (index !== tab_index.value) void scrollPage(0, 0)
    tab_index.value = index
    labelId.value = id
    if (id !== undefined) void restart(true)
  }
  const openLabel = (id: Id | undefined) => {
    const index = labels.value.findIndex((label) => String(label.labelId) === String(id))
    changeTab(index < 0 ? -1 : index + 1, id)
  }
  return { tabInfo, tab_index, goodsList, state, isEmpty, loadMore, changeTab, openLabel }
}
