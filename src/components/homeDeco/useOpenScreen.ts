import { ref, watch } from 'vue'
import { storage } from '@/shell'
import type { DecoOpenImage } from '@/utils/decoPage'

const day = 86_400_000

/** Whether the picture that opens a page is due: at most once a day for each kind of page. */
export const useOpenScreen = (images: () => DecoOpenImage[], kind: () => string) => {
  const isDue = ref(false)
  const stop = watch(images, ({ length }) => {
    if (!length) return
    const key = kind() === 'integral' ? 'pointIsCookie' : `homeCookie${kind()}` as const
    const last = storage.get<number>(key)
    isDue.value = !last || Date.now() - last > day
    if (isDue.value) storage.set(key, Date.now())
    // Decided once, with the first pictures.
    queueMicrotask(() => stop())
  }, { immediate: true })
  return isDue
}
