import { computed, ref } from 'vue'
import type { SellerGoodsRow } from '@/api/sellerGoods'

/** The goods that are ticked in a tab: these, or all that can be, however many are still to come. */
type Ticks = Set<SellerGoodsRow['goodsId']> | 'all'

/** What is done with several goods at once. Each tab has ticks of its own; locked goods can have none. */
export const useTicks = (tabCurrentIndex: () => number, shownRows: () => SellerGoodsRow[]) => {
  const checkboxFlag = ref(false)
  const ticks = ref<Record<number, Ticks>>({})
  const own = computed(() => ticks.value[tabCurrentIndex()] ?? new Set())
  const set = (next: Ticks) => void (ticks.value[tabCurrentIndex()] = next)

  const isTicked = ({ goodsId, isLock }: SellerGoodsRow) => !isLock && (own.value === 'all' || own.value.has(goodsId))
  const selected = () => shownRows().filter(isTicked)
  const open = () => shownRows().filter(({ isLock }) => !isLock)

  const toggle = (row: SellerGoodsRow) => {
    if (row.isLock) return
    const next = new Set(selected().map(({ goodsId }) => goodsId))
    if (!next.delete(row.goodsId)) next.add(row.goodsId)
    set(next.size === open().length ? 'all' : next)
  }
  const checkedAll = computed(() => own.value === 'all')
  const checkAll = () => {
    if (open().length) set(checkedAll.value ? new Set() : 'all')
  }
  const clear = () => set(new Set())
  const quit = () => {
    checkboxFlag.value = false
    ticks.value = {}
  }
  return { checkboxFlag, isTicked, selected, toggle, checkedAll, checkAll, clear, quit }
}
