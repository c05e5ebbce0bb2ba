import { computed } from 'vue'
import { sellerOrderDetail, type SellerOrderDetail } from '@/api/sellerOrder'
import { useAnswer } from '@/composables/useAnswer'
import { useDeadline } from '@/composables/useDeadline'
import { cancelMoment, timeToCancel } from '../countdown'

/** Loads an order, and counts down the time left for its payment. */
export const useOrder = (orderSn: string, onLoaded: (order: SellerOrderDetail) => void) => {
  const { data: order, hasFailed, load: getDetail } = useAnswer(() => sellerOrderDetail(orderSn), {
    onData(loaded) {
      countTo(cancelMoment(loaded))
      onLoaded(loaded)
    },
  })
  const { seconds, countTo } = useDeadline(getDetail)
  const stateTime = computed(() => seconds.value ? timeToCancel(seconds.value) : '')
  return { order, hasFailed, stateTime, getDetail }
}
