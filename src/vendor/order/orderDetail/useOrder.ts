import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { sellerOrderDetail, type SellerOrderDetail } from '@/api/sellerOrder'
import { useDeadline } from '@/composables/useDeadline'
import { useShopPermission } from '@/store/shopPermission'
import { cancelMoment, formatDuring } from '../countdown'

/** The order as the mall last told it, and the time that is left for its payment. */
export const useOrder = (orderSn: string, onLoaded: (order: SellerOrderDetail) => void) => {
  const order = shallowRef<SellerOrderDetail>()
  /** There is nothing to show yet, and the last try didn't help. */
  const hasFailed = ref(false)

  let question = 0
  onScopeDispose(() => void question++)

  const { seconds, countTo } = useDeadline(() => getDetail())
  const stateTime = computed(() => seconds.value ? formatDuring(seconds.value) : '')

  const getDetail = async () => {
    if (!useShopPermission().queryPer('order', 'order_lists')) return
    const mine = ++question
    hasFailed.value = false
    const answer = await sellerOrderDetail(orderSn).catch(() => undefined)
    if (mine !== question) return
    hasFailed.value = !order.value && answer?.state !== 200
    if (answer?.state !== 200 || !answer.data) return
    order.value = answer.data
    countTo(cancelMoment(answer.data))
    onLoaded(answer.data)
  }

  return { order, hasFailed, stateTime, getDetail }
}
