import { ref, shallowRef } from 'vue'
import { decoStoreIndex, type DecoPage } from '@/api/system'
import { platform, storage } from '@/shell'
import { attempt } from '@/utils/attempt'
import { readBlocks, readOpenScreen, type DecoBlock } from '@/utils/decoPage'

const day = 86_400_000

/** A store greets at most once a day. */
const isGreetingDue = (vid: string, hasPictures: boolean) => {
  const key = `storeIsCookie${vid}` as const
  if (!hasPictures) storage.remove(key)
  const last = storage.get<number>(key)
  const isDue = hasPictures && (!last || Date.now() - last > day)
  if (isDue) storage.set(key, Date.now())
  return isDue
}

/** How the store has decorated its home, and the picture that it greets with. */
export const useDecoration = (vid: string, { type, id }: { type?: string, id?: string }) => {
  /** Nothing before the answer. */
  const isDecorated = ref<boolean>()
  const deco_data = shallowRef<DecoBlock[] | null>(null)
  const openScreen = shallowRef<ReturnType<typeof readOpenScreen>>()

  const read = (page: DecoPage | undefined) => {
    const blocks = attempt(() => readBlocks(page))
    // An empty list is a decoration, too; a text that can't be read is none.
    isDecorated.value = Boolean(page?.data) && blocks !== undefined
    deco_data.value = blocks ?? null
    const pictures = attempt(() => readOpenScreen(page))
    if (isGreetingDue(vid, Boolean(pictures?.home_page_img.length))) openScreen.value = pictures
  }

  /** Asked for along with the store itself, and read once the store is known to be shown here. */
  const draft = type === 'preview' && id
  const answer = decoStoreIndex({ storeId: vid, ...draft ? { homeId: draft } : { os: platform === 'ios' ? 'ios' : 'android' } }).catch(() => undefined)
  const loadDecoration = async () => {
    const { state, data } = await answer ?? {}
    if (state === 200) read(data)
    else isDecorated.value = true
  }
  return { isDecorated, deco_data, openScreen, loadDecoration }
}
