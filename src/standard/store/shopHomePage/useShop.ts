import { ref, shallowRef } from 'vue'
import { storeDetail, type StoreDetail } from '@/api/seller'
import { onShow, replacePage, useMove } from '@/shell'

/** The store behind the page, read again at every return. Same-city and closed stores are shown elsewhere. */
export const useShop = (vid: string) => {
  const vender_detail = shallowRef<StoreDetail>()
  const hasFailed = ref(false)

  const move = useMove()
  let storeRedirecting = false
  const redirect = (path: string, query?: Record<string, unknown>) => {
    if (storeRedirecting) return
    storeRedirecting = true
    move(() => replacePage(path, query))
  }

  const load = async () => {
    if (!vid) return redirect('/pages/store/closed')
    hasFailed.value = false
    const answer = await storeDetail(vid).catch(() => undefined)
    if (!answer) hasFailed.value = true
    else if (answer.state !== 200) redirect('/pages/store/closed')
    else if (Number(answer.data.shopType) === 2) redirect('/extra/o2o/store/index', { storeId: answer.data.storeId })
    else vender_detail.value = answer.data
  }
  onShow(() => {
    if (vender_detail.value && !storeRedirecting) void load()
  })
  return { vender_detail, hasFailed, load }
}
