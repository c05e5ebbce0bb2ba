import { onScopeDispose } from 'vue'
import { useCountdown } from './useCountdown'

/**
 * Countdown to the moment at which the server changes a record, for example cancels an unpaid order. From then on, calls `ask` at growing
 * intervals to read the record, until `countTo` gets another moment or undefined.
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
