import { onScopeDispose } from 'vue'
import { useCountdown } from './useCountdown'

/**
 * Countdown to the moment at which the server changes a record, for example cancels an unpaid order. After that moment, calls `ask` at
 * growing intervals, so that the page reads the record again. A new call of `countTo` ends this, unless the new moment is past as well.
 */
export const useDeadline = (ask: () => unknown) => {
  let tries = 0
  let next: ReturnType<typeof setTimeout> | undefined
  const askLater = () => {
    next = setTimeout(() => {
      tries += 1
      askLater()
      void ask()
    }, 1000 * 2 ** tries)
  }
  const { seconds, countTo: count } = useCountdown(askLater)
  const countTo = (moment: number | undefined) => {
    clearTimeout(next)
    count(moment)
    if (moment && !seconds.value) askLater()
  }
  onScopeDispose(() => clearTimeout(next))
  return { seconds, countTo }
}
