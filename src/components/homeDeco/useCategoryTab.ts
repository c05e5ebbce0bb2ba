import { computed, inject, ref, type InjectionKey } from 'vue'
import { categoryGoods, topCategory, type Category } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { scrollPage } from '@/shell'
import { L } from '@/utils/base'

/** Lets the category bar show and hide the recommendations below the decorated page. */
export const recommendShowKey: InjectionKey<(isShown: boolean) => void> = Symbol('recommendShow')

/** The category bar above the mall's home, and the goods of the chosen category. */
export const useCategoryTab = () => {
  const recommendShow = inject(recommendShowKey, () => {})
  /** `currIndex` is the marked tab, `shownIndex` the one whose content shows. The old content stays until the response arrives. */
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
        // The user may be back at the home meanwhile.
        if (!currIndex.value) return
        categoryList.value = data.categoryList ?? []
        show(currIndex.value)
        // Recommendations follow below the goods only once all of these are loaded.
        recommendShow(state.value === 'no_more_data')
      },
    },
  )

  /** Back to the home, which is the first tab. */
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
    // After a failure the old goods stay, and their tab is marked again.
    rows.value = before
    currIndex.value = shownIndex.value
  }
  return { tabInfo, currIndex, shownIndex, categoryList, goods: rows, state, loadTabs, loadMore, changeTab, restoreTab }
}
