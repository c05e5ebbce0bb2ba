import { watch } from 'vue'
import { useStore } from '@/store'

interface Change { timer: ReturnType<typeof setTimeout>, send: () => void, release: () => void }

/**
 * Gathers taps on steppers: a line's quantity is sent 450 ms after its last change. `flush` sends all of them at once, before
 * the buyer checks out or leaves.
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

  /** `send` returns whether the server has accepted the change. */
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

  /** Sends all waiting changes. True if the server has accepted every one. */
  const flush = async () => {
    changes.forEach(({ send }) => send())
    return (await Promise.all(sent)).every(Boolean)
  }
  watch(() => useStore().loginSessionVersion, () => [...changes.keys()].forEach(drop), { flush: 'sync' })
  return { gather, drop, flush }
}
