import { reactive, ref } from 'vue'
import { goodsList, type Id } from '@/api/goods'
import { usePagedList } from '@/composables/usePagedList'
import { scrollPage } from '@/shell'

/** Sort orders of a store's goods: code and name. Goods can be sorted by rising or falling price. */
export const sorts = [[0, '综合'], [1, '销量'], [2, '价格'], [5, '人气']] as const
const byPrice = 2

interface Question { storeId: Id, keyword?: string, storeInnerLabelId?: string }

/** Goods of one store, for `components/storeGoods`; nothing is loaded before the first `restart`. */
export const useStoreGoods = (question: () => Question) => {
  const commodNavIdx = ref<number>(0)
  const isAscendingOrder = ref(true)
  const sortCode = () => commodNavIdx.value !== byPrice ? commodNavIdx.value : isAscendingOrder.value ? 3 : 4

  const list = usePagedList(
    (page) => goodsList({ ...page, ...question(), sort: sortCode() }),
    { immediate: false, onRefused: () => {} },
  )

  const changeSort = (index: number) => {
    if (index === byPrice) isAscendingOrder.value = !isAscendingOrder.value
    commodNavIdx.value = index
    void scrollPage(0)
    void list.restart(true)
  }
  return reactive({ ...list, commodNavIdx, isAscendingOrder, changeSort, isGrid: true })
}

export type StoreGoods = ReturnType<typeof useStoreGoods>
