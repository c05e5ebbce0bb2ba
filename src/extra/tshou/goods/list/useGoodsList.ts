import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { searchSpreaderGoods, spreaderGoods, SpreaderSort } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { usePagedList } from '@/composables/usePagedList'
import { scrollPage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useOwnShop } from '../../component/useOwnShop'
import { sortOf } from './sorting'
import { useChoice } from './useChoice'

/** List of the goods to promote. With `isForShop` they are listed by label, and the promoter adds them to the own shop. */
export const useGoodsList = (goodsName: string, isForShop: boolean) => {
  /** Index of the selected sort tab; -1 for none. */
  const current = ref(0)
  const sortG = ref<SpreaderSort>(SpreaderSort.Default)
  const isRotate = ref(false)
  const labelIdx = ref(0)
  /** The promoter is choosing several goods at once. */
  const isCheck = ref(false)

  const ask = ({ current: page }: { current: number }) => searchSpreaderGoods({
    current: page,
    sort: sortG.value,
    ...isForShop && { labelId: labelList.value[labelIdx.value]?.labelId || undefined },
    goodsName: goodsName || undefined,
  })
  const { rows: goodsList, state, isEmpty, loadMore, restart, reload: readAgain } = usePagedList(ask, { immediate: false })
  useChange(['promoterShopChanged'], () => readAgain())
  const { tmpCheckState, checkAll, isTicked, tick, tickAll, clear } = useChoice(goodsList)

  /** With `isForShop` the labels load first. If that fails, all goods are listed. */
  const { data: labels, load: getLabels } = useAnswer(() => spreaderGoods({ pageSize: 20 }), { onData: () => void restart(), onRefused: () => {} })
  const labelList = computed(() => labels.value?.labelList ?? [])
  const load = async () => {
    if (!isForShop || !await getLabels()) await restart()
  }
  void load()

  const reload = () => {
    void scrollPage(0, 0)
    void restart(true)
  }
  const changeSort = (tab: number) => {
    if (isCheck.value) return
    const next = sortOf(tab, isRotate.value)
    current.value = tab
    sortG.value = next.sort
    isRotate.value = next.isRotate
    reload()
  }
  const changeLabel = (index: number) => {
    if (isCheck.value) return
    labelIdx.value = index
    reload()
  }
  const toggleCheck = () => {
    isCheck.value = !isCheck.value
    current.value = isCheck.value ? -1 : 0
    clear()
  }

  const updateShop = useOwnShop()
  const addToShop = async (productIds: Id[]) => {
    if (!productIds.length) return msg(L('请选择商品'))
    if (!await updateShop(productIds, true)) return
    isCheck.value = false
    for (const goods of goodsList.value) if (productIds.includes(goods.productId)) goods.isJoinStore = true
    clear()
  }
  return {
    current, isRotate, labelList, labelIdx, isCheck, goodsList, state, isEmpty, loadMore,
    tmpCheckState, checkAll, isTicked, tick, tickAll, changeSort, changeLabel, toggleCheck, addToShop,
  }
}
