import { computed, shallowRef, watch } from 'vue'
import { useStoreDecoration } from '@/composables/useStoreHome'
import { storage } from '@/shell'
import { attempt } from '@/utils/attempt'
import { readOpenScreen } from '@/utils/decoPage'

const day = 86_400_000

/** Whether to show the shop's welcome popup: at most once a day. */
const isGreetingDue = (vid: string, hasPictures: boolean) => {
  const key = `storeIsCookie${vid}` as const
  if (!hasPictures) storage.remove(key)
  const last = storage.get<number>(key)
  const isDue = hasPictures && (!last || Date.now() - last > day)
  if (isDue) storage.set(key, Date.now())
  return isDue
}

/** The decoration of the shop's home page, and the shop's welcome popup. */
export const useDecoration = (vid: string, { type, id }: { type?: string, id?: string }) => {
  const { page, blocks: deco_data, isSettled } = useStoreDecoration(vid, type === 'preview' ? id : undefined)
  /** Undefined until loaded. An empty list of blocks counts as a decoration, invalid JSON doesn't. */
  const isDecorated = computed(() => isSettled.value ? Boolean(page.value?.data) && deco_data.value !== undefined : undefined)

  const openScreen = shallowRef<ReturnType<typeof readOpenScreen>>()
  watch(page, (now) => {
    const pictures = attempt(() => readOpenScreen(now))
    if (isGreetingDue(vid, Boolean(pictures?.home_page_img.length))) openScreen.value = pictures
  })
  return { isDecorated, deco_data, openScreen }
}
