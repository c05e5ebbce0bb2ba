import { onScopeDispose } from 'vue'
import { useCountdown } from './useCountdown'

/**
 * Counts the `seconds` down to the moment at which the server changes a record by itself. From then on, `ask` is called to read the record,
 * at growing intervals, until `countTo` gets another moment or undefined.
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
