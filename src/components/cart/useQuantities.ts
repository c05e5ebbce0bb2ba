import { watch } from 'vue'
import { useStore } from '@/store'

interface Change { timer: ReturnType<typeof setTimeout>, send: () => void, release: () => void }

/**
 * Gathers taps on steppers: what has rested for 450 ms is sent, line by line. `flush` sends at once, before the buyer
 * goes on or leaves.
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

  /** `send` tells whether the change was taken. */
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

  /** Whether all that was changed has been taken. */
  const flush = async () => {
    changes.forEach(({ send }) => send())
    return (await Promise.all(sent)).every(Boolean)
  }
  watch(() => useStore().loginSessionVersion, () => [...changes.keys()].forEach(drop), { flush: 'sync' })
  return { gather, drop, flush }
}
