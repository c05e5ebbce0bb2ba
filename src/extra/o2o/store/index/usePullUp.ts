import { useOpenPage } from '@/shell'

/** Pulling on at the page's end: `<main v-on="pullUp">`. What is flicked to the end doesn't count. */
export const usePullUp = (pulled: () => void) => {
  const page = useOpenPage()
  const isAtEnd = () => {
    const { scrollTop, scrollHeight, clientHeight } = page.scroller!
    return scrollHeight - clientHeight > 4 && scrollHeight - clientHeight - scrollTop <= 4
  }
  /** Where the finger came down when the page could go no further. */
  let start: number | undefined

  return {
    touchstart: ({ touches }: TouchEvent) => void (start = isAtEnd() ? touches[0]!.clientY : undefined),
    touchend: ({ changedTouches }: TouchEvent) => {
      if (start !== undefined && start - changedTouches[0]!.clientY > 60) pulled()
    },
  }
}
