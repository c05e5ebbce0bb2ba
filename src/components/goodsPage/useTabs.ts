import { computed, ref } from 'vue'
import { onPageScroll, rpxToPx, scrollPage, useOpenPage, windowInfo } from '@/shell'

/** State of the tabs at the top of a goods page. Scrolling selects a tab, and a tap scrolls to the tab's section. */
export const useTabs = (hasRecommended: () => boolean, sections: () => (HTMLElement | null)[]) => {
  const page = useOpenPage()
  const isNavShow = ref(false)
  const noOpcity = ref(false)
  const currentNav = ref(0)
  let isMoving = false
  let barHeight: number | undefined

  const tabs = computed(() => [
    { index: 0, name: '商品' },
    { index: 1, name: '评价' },
    ...hasRecommended() ? [{ index: 2, name: '推荐' }] : [],
    { index: 3, name: '详情' },
  ])

  /** Distance in pixels from the tabs down to a section. */
  const distanceOf = (section: HTMLElement) => {
    barHeight ??= windowInfo().statusBarHeight + rpxToPx(100)
    return section.getBoundingClientRect().top - page.scroller!.getBoundingClientRect().top - barHeight
  }

  onPageScroll((scrollTop) => {
    if (isMoving) return
    isNavShow.value = scrollTop > 50
    noOpcity.value = scrollTop > 350
    if (isNavShow.value) currentNav.value = sections().reduce((last, section, index) => section && distanceOf(section) < 1 ? index : last, 0)
  })

  const clickNav = async (index: number) => {
    const section = sections()[index]
    currentNav.value = index
    isMoving = true
    await scrollPage(section ? Math.max(0, page.scroller!.scrollTop + distanceOf(section)) : 0)
    isMoving = false
    if (!index) isNavShow.value = noOpcity.value = false
  }
  /** Called when the user touches the page while it scrolls to a section. From then on, the scroll position selects the tab again. */
  const stopMoving = () => void (isMoving = false)

  return { tabs, isNavShow, noOpcity, currentNav, clickNav, stopMoving }
}
