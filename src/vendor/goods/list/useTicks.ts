import { computed, ref } from 'vue'
import type { TabGoods } from './tabs'

/** Ticked goods of a tab: their ids, or "all", which includes rows that load later. */
type Ticks = Set<TabGoods['goodsId']> | 'all'

/** Ticks for actions on several goods at once. Each tab has ticks of its own; locked goods can't be ticked. */
export const useTicks = (tabCurrentIndex: () => number, shownRows: () => TabGoods[]) => {
  const checkboxFlag = ref(false)
  const ticks = ref<Record<number, Ticks>>({})
  const set = (next: Ticks) => void (ticks.value[tabCurrentIndex()] = next)

  const isTicked = ({ goodsId, isLock, tab }: TabGoods) => {
    const own = ticks.value[tab]
    return !isLock && (own === 'all' || Boolean(own?.has(goodsId)))
  }
  const selected = () => shownRows().filter(isTicked)
  const open = () => shownRows().filter(({ isLock }) => !isLock)

  const toggle = (row: TabGoods) => {
    if (row.isLock) return
    const next = new Set(selected().map(({ goodsId }) => goodsId))
    if (!next.delete(row.goodsId)) next.add(row.goodsId)
    set(next)
  }
  const checkedAll = computed(() => open().length > 0 && open().every(isTicked))
  const checkAll = () => {
    if (open().length) set(checkedAll.value ? new Set() : 'all')
  }
  /** Clears the ticks of all tabs, because actions move goods from one tab to another. */
  const clear = () => void (ticks.value = {})
  const quit = () => {
    checkboxFlag.value = false
    clear()
  }
  return { checkboxFlag, isTicked, selected, toggle, checkedAll, checkAll, clear, quit }
}
