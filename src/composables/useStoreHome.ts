import { computed } from 'vue'
import type { StoreDetail } from '@/api/seller'
import { decoStoreIndex } from '@/api/system'
import { platform, replacePage, useMove } from '@/shell'
import type { Answer } from '@/utils/answer'
import { attempt } from '@/utils/attempt'
import { readBlocks } from '@/utils/decoPage'
import { useAnswer } from './useAnswer'
import { useChange } from './useChange'

/** The store behind its home, read again at every return; one that is gone is shown elsewhere. */
export const useStoreHome = (ask: () => Promise<Answer<StoreDetail>>, onData?: (store: StoreDetail) => void) => {
  const move = useMove()
  const { data: store, hasFailed, load } = useAnswer(ask, { immediate: true, onData, onRefused: () => move(() => replacePage('/pages/store/closed')) })
  useChange([], load, { onReturn: true })
  return { store, hasFailed }
}

/** How a store has decorated its home, or would by a draft: `blocks` are null for nothing, undefined for a text that can't be read. */
export const useStoreDecoration = (storeId: string, draft?: string) => {
  const { data: page, hasFailed } = useAnswer(
    () => decoStoreIndex({ storeId, ...draft ? { homeId: draft } : { os: platform === 'ios' ? 'ios' : 'android' } }),
    { immediate: true },
  )
  const blocks = computed(() => page.value && attempt(() => readBlocks(page.value)))
  /** Without an answer the store shows its goods. */
  const isSettled = computed(() => Boolean(page.value) || hasFailed.value)
  return { page, blocks, isSettled }
}
