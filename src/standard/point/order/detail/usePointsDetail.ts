import { computed } from 'vue'
import { pointsOrderDetail } from '@/api/integral'
import { useAnswer } from '@/composables/useAnswer'
import { formatMinutes } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { hideLoading, showLoading } from '@/shell'
import { L } from '@/utils/base'
import { endOf } from './countdown'

/** Loads a points order, and counts down to the time at which the server closes or completes it. */
export const usePointsDetail = (orderSn: string) => {
  const { data: allData, hasFailed, load } = useAnswer(pointsOrderDetail, { onData: (order) => countTo(endOf(order)) })
  const getOrderDetail = async () => {
    if (!allData.value) showLoading(L('加载中'))
    await load(orderSn)
    hideLoading()
  }
  const { seconds, countTo } = useDeadline(getOrderDetail)
  const stateTime = computed(() => formatMinutes(seconds.value))
  return { allData, hasFailed, stateTime, getOrderDetail }
}
