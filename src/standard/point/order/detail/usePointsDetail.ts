import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { pointsOrderDetail, type PointsOrderDetail } from '@/api/integral'
import { formatDuring } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { hideLoading, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { endOf } from './countdown'

/** A points order as the mall last told it, and the time that it has left. */
export const usePointsDetail = (orderSn: string) => {
  const allData = shallowRef<PointsOrderDetail>()
  const hasFailed = ref(false)
  let question = 0

  const { seconds, countTo } = useDeadline(() => getOrderDetail())
  const stateTime = computed(() => formatDuring(seconds.value))

  /** Only the latest call's answer counts. */
  const getOrderDetail = async () => {
    const mine = ++question
    if (!allData.value) showLoading(L('加载中'))
    const answer = await pointsOrderDetail(orderSn).catch(() => undefined)
    if (mine !== question) return
    hideLoading()
    hasFailed.value = answer?.state !== 200
    if (answer?.state !== 200) return msg(answer?.msg)
    allData.value = answer.data
    countTo(endOf(answer.data))
  }
  onScopeDispose(() => {
    question += 1
    hideLoading()
  })
  return { allData, hasFailed, stateTime, getOrderDetail }
}
