import type { Ref } from 'vue'
import { updateFollowStore } from '@/api/member'
import type { StoreDetail } from '@/api/seller'
import { useBusy } from '@/composables/useBusy'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import { isFollowed } from '@/utils/storeRecord'

/** Follows or unfollows the store that a page shows. Then updates `isFollow` and `followNumber` in the store's record. */
export const useFollowStore = (store: Ref<StoreDetail | undefined>, askLogin: () => void) => {
  const { run } = useBusy()

  return () => run(async () => {
    if (!store.value) return
    if (!useStore().hasLogin) return askLogin()
    const { storeId, followNumber } = store.value
    const isNew = !isFollowed(store.value)
    const { state, msg: text } = await updateFollowStore(storeId, isNew)
    msg(text)
    if (state !== 200) return
    // Counts from the number before the request: a reload during the request may already include the change.
    store.value = { ...store.value, isFollow: String(isNew), followNumber: (Number(followNumber) || 0) + (isNew ? 1 : -1) }
    if (isNew) void kvrStatEvent({ behaviorType: 'fol', storeId })
  })
}
