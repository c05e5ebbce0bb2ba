import { onScopeDispose } from 'vue'
import { useCountdown } from './useCountdown'

/**
 * Counts the `seconds` to the moment at which the mall changes something by itself. From then on `ask` is to read how it stands;
 * a mall that is late is asked ever more seldom, until `countTo` hears of another moment, or of none.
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
