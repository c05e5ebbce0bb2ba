import { pressBack, type OpenPage } from './pages'
import { platform } from './system'

/** Goes back on iOS when the user swipes from the left edge of the screen. */
export const useSwipeBack = ({ record }: OpenPage) => {
  const isOn = platform === 'ios' && !record.window?.noSwipeBack
  let start: Touch | undefined

  return {
    swipeStart: ({ touches }: TouchEvent) => {
      start = isOn && touches.length === 1 && touches[0]!.clientX < 20 ? touches[0] : undefined
    },
    swipeEnd: ({ changedTouches }: TouchEvent) => {
      const end = changedTouches[0]!
      const isFar = start && end.clientX - start.clientX > 80 && Math.abs(end.clientY - start.clientY) < 60
      start = undefined
      if (isFar) pressBack()
    },
  }
}
