import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { pointsOrderDetail, type PointsOrderDetail } from '@/api/integral'
import { formatDuring, useCountdown } from '@/composables/useCountdown'
import { hideLoading, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { endOf } from './countdown'

const firstPause = 30_000

/** A points order as the mall last told it, and the time that it has left. */
export const usePointsDetail = (orderSn: string) => {
  const allData = shallowRef<PointsOrderDetail>()
  const hasFailed = ref(false)
  let question = 0
  let tries = 0
  let retry: ReturnType<typeof setTimeout> | undefined

  const { seconds, countTo } = useCountdown(() => void getOrderDetail())
  const stateTime = computed(() => formatDuring(seconds.value))

  const startCountdown = (order: PointsOrderDetail) => {
    const end = endOf(order)
    countTo(end)
    clearTimeout(retry)
    // A mall that is late is asked ever more seldom.
    if (end && !seconds.value) retry = setTimeout(getOrderDetail, firstPause * 2 ** tries++)
  }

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
    startCountdown(answer.data)
  }
  onScopeDispose(() => {
    question += 1
    clearTimeout(retry)
    hideLoading()
  })
  return { allData, hasFailed, stateTime, getOrderDetail }
}
