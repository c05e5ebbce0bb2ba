import { computed } from 'vue'
import type { StoreDetail } from '@/api/seller'
import { decoStoreIndex } from '@/api/system'
import { platform, replacePage, useMove } from '@/shell'
import type { Answer } from '@/utils/answer'
import { attempt } from '@/utils/attempt'
import { readBlocks } from '@/utils/decoPage'
import { useAnswer } from './useAnswer'
import { useChange } from './useChange'

/** The store of a home page, loaded again at every return. When the store is gone, another page replaces its home. */
export const useStoreHome = (ask: () => Promise<Answer<StoreDetail>>, onData?: (store: StoreDetail) => void) => {
  const move = useMove()
  const { data: store, hasFailed, load } = useAnswer(ask, { immediate: true, onData, onRefused: () => move(() => replacePage('/pages/store/closed')) })
  useChange([], load, { onReturn: true })
  return { store, hasFailed }
}

/** Decoration of a store's home, or of its draft: `blocks` is null when there is none, undefined when its text can't be read. */
export const useStoreDecoration = (storeId: string, draft?: string) => {
  const { data: page, hasFailed } = useAnswer(
    () => decoStoreIndex({ storeId, ...draft ? { homeId: draft } : { os: platform === 'ios' ? 'ios' : 'android' } }),
    { immediate: true },
  )
  const blocks = computed(() => page.value && attempt(() => readBlocks(page.value)))
  /** True once the decoration is known or has failed to load: without it, the store's goods show. */
  const isSettled = computed(() => Boolean(page.value) || hasFailed.value)
  return { page, blocks, isSettled }
}
