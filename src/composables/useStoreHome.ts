import { computed } from 'vue'
import type { StoreDetail } from '@/api/seller'
import { decoStoreIndex } from '@/api/system'
import { platform, replacePage, useMove } from '@/shell'
import type { Answer } from '@/utils/answer'
import { attempt } from '@/utils/attempt'
import { readBlocks } from '@/utils/decoPage'
import { useAnswer } from './useAnswer'
import { useChange } from './useChange'

/** Data of a store for its home page, loaded again at every return to the page. If the store no longer exists, another page opens instead. */
export const useStoreHome = (ask: () => Promise<Answer<StoreDetail>>, onData?: (store: StoreDetail) => void) => {
  const move = useMove()
  const { data: store, hasFailed, load } = useAnswer(ask, { immediate: true, onData, onRefused: () => move(() => replacePage('/pages/store/closed')) })
  useChange([], load, { onReturn: true })
  return { store, hasFailed }
}

/** Content of a store's home page, or of a draft. `blocks` is null if the store hasn't set up the page, and undefined if the content can't be read. */
export const useStoreDecoration = (storeId: string, draft?: string) => {
  const { data: page, hasFailed } = useAnswer(
    () => decoStoreIndex({ storeId, ...draft ? { homeId: draft } : { os: platform === 'ios' ? 'ios' : 'android' } }),
    { immediate: true },
  )
  const blocks = computed(() => page.value && attempt(() => readBlocks(page.value)))
  /** Whether the page's content is loaded or has failed to load. Without content, the store's goods show. */
  const isSettled = computed(() => Boolean(page.value) || hasFailed.value)
  return { page, blocks, isSettled }
}
