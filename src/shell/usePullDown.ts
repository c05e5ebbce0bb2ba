import { ref } from 'vue'
import { pullDown, type OpenPage } from './pages'

const threshold = 60

/** Refreshes a page when the user pulls it down from the top, if the distance is large enough. */
export const usePullDown = (page: OpenPage) => {
  const distance = ref(0)
  const isOn = Boolean(page.record.window?.pullDownRefresh)
  let start: number | undefined

  const touchStart = ({ touches }: TouchEvent) => {
    // Ignores the gesture if the page has no `pullDownRefresh` hook: nothing would hide the refresh indicator.
    const canPull = isOn && page.hooks.pullDownRefresh.size > 0 && page.canRefresh && !page.isRefreshing && !page.scroller?.scrollTop
    start = canPull ? touches[0]!.clientY : undefined
  }
  const touchMove = (event: TouchEvent) => {
    if (start === undefined) return
    const pulled = event.touches[0]!.clientY - start
    // Doesn't refresh if the finger is on an inner list that is scrolled down: the gesture scrolls this list.
    const inner = (event.target as Element).closest?.('[data-scroll]')
    distance.value = pulled > 0 && !inner?.scrollTop ? Math.min(pulled / 2, threshold * 1.5) : 0
  }
  const touchEnd = () => {
    const isFar = distance.value >= threshold
    distance.value = 0
    start = undefined
    if (isFar) pullDown(page)
  }
  return { distance, touchStart, touchMove, touchEnd }
}
