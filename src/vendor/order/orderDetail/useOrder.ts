import { computed } from 'vue'
import { sellerOrderDetail, type SellerOrderDetail } from '@/api/sellerOrder'
import { useAnswer } from '@/composables/useAnswer'
import { useDeadline } from '@/composables/useDeadline'
import { cancelMoment, formatDuring } from '../countdown'

/** The order as the mall last told it, and the time that is left for its payment. */
export const useOrder = (orderSn: string, onLoaded: (order: SellerOrderDetail) => void) => {
  const { data: order, hasFailed, load: getDetail } = useAnswer(() => sellerOrderDetail(orderSn), {
    onData(loaded) {
      countTo(cancelMoment(loaded))
      onLoaded(loaded)
    },
  })
  const { seconds, countTo } = useDeadline(getDetail)
  const stateTime = computed(() => seconds.value ? formatDuring(seconds.value) : '')
  return { order, hasFailed, stateTime, getDetail }
}
