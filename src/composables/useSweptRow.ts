import { ref } from 'vue'
import { onHide } from '@/shell'

interface Point { clientX: number, clientY: number }

/** Effect of a swipe on a row: true opens it, false closes it. Undefined for swipes below `least` px, and for swipes from the left edge, which go back. */
export const isSweptOpen = (start: Point, now: Point, least = 5): boolean | undefined => {
  const left = start.clientX - now.clientX
  const up = Math.abs(start.clientY - now.clientY)
  if (left < least || up > 150) return false
  return start.clientX > 30 && left > Math.max(least, up) || undefined
}

/** The one row of a list that is swiped aside to show the buttons under it. Bind the touch handlers to each row, with `touch-action: pan-y`. */
export const useSweptRow = <Key>(least?: number) => {
  const swept = ref<Key>()
  const shut = () => void (swept.value = undefined)
  onHide(shut)

  let start: Point | undefined
  const touchStart = ({ touches }: TouchEvent) => void (start = touches[0])
  const touchMove = ({ touches }: TouchEvent, key: Key) => {
    const isOpen = start && isSweptOpen(start, touches[0]!, least)
    if (isOpen) swept.value = key
    else if (isOpen === false) shut()
  }
  /** Props and touch handlers for a row: `v-bind="sweptBy(key)"`. */
  const sweptBy = (key: Key) => ({
    isSwept: swept.value === key,
    onTouchstartPassive: touchStart,
    onTouchmovePassive: (event: TouchEvent) => touchMove(event, key),
  })
  return { swept, shut, touchStart, touchMove, sweptBy }
}
