import { computed, inject, ref, type InjectionKey } from 'vue'
import { categoryGoods, topCategory, type Category } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { scrollPage } from '@/shell'
import { L } from '@/utils/base'

/** Function that shows or hides the recommended goods at the end of the home page. */
export const recommendShowKey: InjectionKey<(isShown: boolean) => void> = Symbol('recommendShow')

/** State of the category tabs above the mall's home page, and the goods of the selected category. */
export const useCategoryTab = () => {
  const recommendShow = inject(recommendShowKey, () => {})
  /** `currIndex` is the selected tab, `shownIndex` the tab whose content shows. They differ until the response for the selected tab arrives. */
  const currIndex = ref(0)
  const shownIndex = ref(0)
  const categoryList = ref<Category[]>([])

  const { data: categories, load: loadTabs } = useAnswer(topCategory)
  const tabInfo = computed<Partial<Category>[]>(() => categories.value ? [{ categoryName: L('首页') }, ...categories.value] : [])

  const show = (index: number) => {
    if (index !== shownIndex.value) void scrollPage(0, 0)
    shownIndex.value = index
  }

  const { rows, state, loadMore, restart } = usePagedList(
    ({ current }) => categoryGoods({ categoryId1: tabInfo.value[currIndex.value]!.categoryId!, ...current > 1 && { current } }),
    {
      immediate: false,
      rowsOf: ({ goodsList }) => goodsList ?? [],
      onData: (data) => {
        // Ignores the response if the user has returned to the home tab meanwhile.
        if (!currIndex.value) return
        categoryList.value = data.categoryList ?? []
        show(currIndex.value)
        // Other recommended goods only follow below when all goods of the category are loaded.
        recommendShow(state.value === 'no_more_data')
      },
    },
  )

  /** Selects the first tab, which is the home page. */
  const restoreTab = () => {
    currIndex.value = 0
    show(0)
  }
  const changeTab = async (index: number) => {
    if (!index) {
      restoreTab()
      recommendShow(false)
      return
    }
    currIndex.value = index
    const before = rows.value
    await restart(true)
    if (state.value !== 'failed') return
    // Shows the previous goods again after a failure, and selects their tab.
    rows.value = before
    currIndex.value = shownIndex.value
  }
  return { tabInfo, currIndex, shownIndex, categoryList, goods: rows, state, loadTabs, loadMore, changeTab, restoreTab }
}
