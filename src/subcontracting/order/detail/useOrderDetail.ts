import { computed, ref } from 'vue'
import { AnswerState, orderDetail, type OrderDetail } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { formatDuring } from '@/composables/useCountdown'
import { useDeadline } from '@/composables/useDeadline'
import { hideLoading, showLoading, stopPullDownRefresh, useMove } from '@/shell'
import { useLocation } from '@/store/location'
import { L } from '@/utils/base'
import { back, mallNow, msg } from '@/utils/common'
import { closeExpired, countdownOf } from './countdown'

/** The order from the latest response, and its countdown. */
export const useOrderDetail = (orderSn: string) => {
  const move = useMove()
  const ask = () => {
    const { latitude, longitude } = useLocation().area_variant
    return orderDetail({ orderSn, ...Number(latitude) && Number(longitude) && { latitude, longitude } })
  }
  const { data, hasFailed, load } = useAnswer(ask, {
    onData: (order) => startCountdown(closeExpired(order)),
    onRefused: ({ state, msg: text }) => {
      msg(text)
      if (state === AnswerState.OrderUnavailable) move(back, 1500)
    },
  })
  const allData = computed(() => data.value && closeExpired(data.value))

  const getOrderDetail = async () => {
    const isFirst = !data.value
    if (isFirst) showLoading(L('加载中'))
    await load()
    // Only the first load shows the overlay. During a later load, the overlay may belong to a running action.
    if (isFirst) hideLoading()
    stopPullDownRefresh()
  }

  /** False once the time for the payment is up. */
  const ladderGroupDisplayStatus = ref(true)
  const { seconds, countTo } = useDeadline(() => {
    if (allData.value && countdownOf(allData.value)?.endsPayment) ladderGroupDisplayStatus.value = false
    void getOrderDetail()
  })
  const stateTime = computed(() => seconds.value ? formatDuring(seconds.value) : '')
  const startCountdown = (order: OrderDetail) => {
    const { seconds: left = 0, moment } = countdownOf(order) ?? {}
    countTo(left > 0 ? mallNow() + left * 1000 : moment)
  }

  return { allData, hasFailed, stateTime, ladderGroupDisplayStatus, getOrderDetail }
}
