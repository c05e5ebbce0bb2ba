import { ref, shallowRef } from 'vue'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { onShow, replacePage, useMove } from '@/shell'
import { useLocation } from '@/store/location'

/** The store behind the page, read again at every return; one that is gone is shown elsewhere. */
export const useSameCityStore = (storeId: string, onRead: (store: StoreDetail) => void) => {
  const storeInfo = shallowRef<StoreDetail>()
  const hasFailed = ref(false)
  const move = useMove()
  let storeRedirecting = false

  const getStoreInfo = async () => {
    const { latitude, longitude } = useLocation().areaGetter
    const answer = await storeDetail(storeId, latitude && longitude ? { latitude, longitude } : {}).catch(() => undefined)
    hasFailed.value = !answer
    if (!answer || storeRedirecting) return
    if (answer.state === 200) {
      storeInfo.value = answer.data
      return onRead(answer.data)
    }
    storeRedirecting = true
    move(() => replacePage('/pages/store/closed'))
  }
  onShow(() => {
    if (storeInfo.value) void getStoreInfo()
  })
  return { storeInfo, hasFailed, getStoreInfo }
}
