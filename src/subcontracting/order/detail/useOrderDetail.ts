import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { orderDetail, type OrderDetail } from '@/api/business'
import { useDeadline } from '@/composables/useDeadline'
import { hideLoading, showLoading, stopPullDownRefresh, useMove } from '@/shell'
import { useLocation } from '@/store/location'
import { getCurLanguage as L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import { closeExpired, countdownOf, formatDuring } from './countdown'

/** The order as the mall last told it, and the countdown that belongs to it. */
export const useOrderDetail = (orderSn: string) => {
  const move = useMove()
  const allData = shallowRef<OrderDetail>()
  /** There is nothing to show yet, and the last try didn't help. */
  const hasFailed = ref(false)
  /** False once the time for the payment is up. */
  const ladderGroupDisplayStatus = ref(true)

  let question = 0
  onScopeDispose(() => void question++)

  const { seconds, countTo } = useDeadline(() => {
    if (allData.value && countdownOf(allData.value)?.endsPayment) ladderGroupDisplayStatus.value = false
    void getOrderDetail()
  })
  const stateTime = computed(() => seconds.value ? formatDuring(seconds.value * 1000) : '')
  const startCountdown = (order: OrderDetail) => {
    const { seconds: left = 0, moment } = countdownOf(order) ?? {}
    countTo(left > 0 ? Date.now() + left * 1000 : moment)
  }

  /** Reads the order; only the latest call's answer counts. */
  const getOrderDetail = async () => {
    const mine = ++question
    const { latitude, longitude } = useLocation().area_variant
    const place = Number(latitude) && Number(longitude) ? { latitude, longitude } : {}
    hasFailed.value = false
    if (!allData.value) showLoading(L('加载中'))
    const answer = await orderDetail({ orderSn, ...place }).catch(() => undefined)
    hideLoading()
    stopPullDownRefresh()
    if (mine !== question) return
    hasFailed.value = !allData.value && answer?.state !== 200
    if (!answer) return
    if (answer.state === 200) {
      allData.value = closeExpired(answer.data)
      startCountdown(allData.value)
    } else {
      msg(answer.msg)
      if (answer.state === 267) move(back, 1500)
    }
  }

  return { allData, hasFailed, stateTime, ladderGroupDisplayStatus, getOrderDetail }
}
