import { useOpenPage } from '@/shell'

/** Calls `pulled` when the user pulls up at the page's end: `<main v-on="pullUp">`. A swipe that only reaches the end doesn't count. */
export const usePullUp = (pulled: () => void) => {
  const page = useOpenPage()
  const isAtEnd = () => {
    const { scrollTop, scrollHeight, clientHeight } = page.scroller!
    return scrollHeight - clientHeight > 4 && scrollHeight - clientHeight - scrollTop <= 4
  }
  /** Vertical position where the touch began; undefined if the page wasn't at its end. */
  let start: number | undefined

  return {
    touchstart: ({ touches }: TouchEvent) => void (start = isAtEnd() ? touches[0]!.clientY : undefined),
    touchend: ({ changedTouches }: TouchEvent) => {
      if (start !== undefined && start - changedTouches[0]!.clientY > 60) pulled()
    },
  }
}
