import { ref, watch } from 'vue'
import { storage } from '@/shell'
import type { DecoOpenImage } from '@/utils/decoPage'

const day = 86_400_000

/** Whether to show the welcome popup of a page: at most once a day for each `kind` of page. */
export const useOpenScreen = (images: () => DecoOpenImage[], kind: () => string) => {
  const isDue = ref(false)
  const stop = watch(images, ({ length }) => {
    if (!length) return
    const key = kind() === 'integral' ? 'pointIsCookie' : `homeCookie${kind()}` as const
    const last = storage.get<number>(key)
    isDue.value = !last || Date.now() - last > day
    if (isDue.value) storage.set(key, Date.now())
    // Ends the watcher as soon as there are pictures. Delayed, because `watch` may run this callback before it returns `stop`.
    queueMicrotask(() => stop())
  }, { immediate: true })
  return isDue
}
