import { computed } from 'vue'
import { pointsOrderDetail } from '@/api/integral'
import { useAnswer } from '@/composables/useAnswer'
import { formatDuring } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { hideLoading, showLoading } from '@/shell'
import { L } from '@/utils/base'
import { endOf } from './countdown'

/** A points order as the mall last told it, and the time that it has left. */
export const usePointsDetail = (orderSn: string) => {
  const { data: allData, hasFailed, load } = useAnswer(pointsOrderDetail, { onData: (order) => countTo(endOf(order)) })
  const getOrderDetail = async () => {
    if (!allData.value) showLoading(L('加载中'))
    await load(orderSn)
    hideLoading()
  }
  const { seconds, countTo } = useDeadline(getOrderDetail)
  const stateTime = computed(() => formatDuring(seconds.value))
  return { allData, hasFailed, stateTime, getOrderDetail }
}
