import { expect, test } from 'vitest'
import { reactive } from 'vue'
import type { TabGoods } from './tabs'
import { useTicks } from './useTicks'

const row = (goodsId: number, isLock = 0, tab = 0) => ({ goodsId, isLock, tab }) as TabGoods

test('"all" includes goods that load later, but neither locked goods nor other tabs', () => {
  const tabs = reactive([[row(1), row(2), row(3, 1)], [row(4, 1, 1)], [row(7, 0, 2)]])
  let tab = 0
  const { isTicked, selected, toggle, checkedAll, checkAll, clear } = useTicks(() => tab, () => tabs[tab]!)
  const ids = () => selected().map(({ goodsId }) => goodsId)

  toggle(tabs[0]![0]!)
  toggle(tabs[0]![2]!)
  expect([ids(), checkedAll.value]).toEqual([[1], false])
  toggle(tabs[0]![1]!)
  expect(checkedAll.value).toBe(true)
  // Single ticks, even on all rows, don't tick the rows that load later.
  tabs[0]!.push(row(5))
  expect([ids(), checkedAll.value]).toEqual([[1, 2], false])
  checkAll()
  tabs[0]!.push(row(8))
  expect(ids()).toEqual([1, 2, 5, 8])
  // During a swipe, the next tab is visible, too.
  expect(isTicked(tabs[2]![0]!)).toBe(false)
  toggle(tabs[0]![0]!)
  tabs[0]!.push(row(6))
  expect([ids(), isTicked(row(6))]).toEqual([[2, 5, 8], false])

  tab = 1
  checkAll()
  expect([ids(), checkedAll.value]).toEqual([[], false])
  tab = 2
  checkAll()
  expect(ids()).toEqual([7])
  // Clears the ticks of all tabs, because an action can move goods from one tab to another.
  clear()
  tab = 0
  expect([ids(), checkedAll.value]).toEqual([[], false])
})
