import { watch } from 'vue'
import { useStore } from '@/store'

interface Change { timer: ReturnType<typeof setTimeout>, send: () => void, release: () => void }

/**
 * Sends a line's new quantity 450 ms after its last change, so that several taps on "+" cause one request. `flush` sends all waiting
 * changes at once, before the buyer checks out or leaves.
 */
export const useQuantities = (hold: () => () => void) => {
  const changes = new Map<string, Change>()
  const sent = new Set<Promise<boolean>>()

  const drop = (key: string) => {
    const change = changes.get(key)
    clearTimeout(change?.timer)
    changes.delete(key)
    change?.release()
  }

  /** Schedules a change of the cart line `key` and cancels an earlier one. `send` returns whether the server has accepted the change. */
  const gather = (key: string, send: () => Promise<boolean>) => {
    const release = hold()
    drop(key)
    const sendNow = () => {
      const taken = send().finally(() => sent.delete(taken))
      sent.add(taken)
      drop(key)
    }
    changes.set(key, { timer: setTimeout(sendNow, 450), send: sendNow, release })
  }

  /** Sends all waiting changes now. Resolves to true if the server has accepted every change. */
  const flush = async () => {
    changes.forEach(({ send }) => send())
    return (await Promise.all(sent)).every(Boolean)
  }
  watch(() => useStore().loginSessionVersion, () => [...changes.keys()].forEach(drop), { flush: 'sync' })
  return { gather, drop, flush }
}
