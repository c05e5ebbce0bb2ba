import { computed, ref } from 'vue'
import { readPayInfo, type PayInfo } from '@/api/business'
import { replacePage, useMove } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { whyNotPayable } from './payRules'

/** What is to be paid on a pay number; when it can't be paid, the buyer is told and led to the orders. */
export const usePayInfo = (paySn: string, payFrom: 1 | 2) => {
  const move = useMove()
  const payInfo = ref<PayInfo>()
  const payInfoLoading = ref(true)
  const hasFailed = ref(false)
  const isPayable = computed(() => Boolean(payInfo.value && !whyNotPayable(payInfo.value)))

  const openOrders = (after: number) => move(() => replacePage('/subcontracting/order/list', { state: 0 }), after)

  /** Takes an answer that is in hand already, or asks for one. */
  const getPayInfo = async (inHand?: Answer<PayInfo>) => {
    const answer = inHand ?? await readPayInfo({ paySn, payFrom }).catch(() => undefined)
    payInfoLoading.value = false
    hasFailed.value = ![200, 267].includes(Number(answer?.state))
    if (!answer) return msg(L('网络异常，请稍后重试'))
    payInfo.value = answer.state === 200 ? answer.data : undefined
    if (answer.state === 267) {
      msg(answer.msg + L(',2s后自动跳转订单列表'))
      openOrders(2000)
    } else if (answer.state !== 200) {
      msg(answer.msg)
    } else if (!isPayable.value) {
      msg(whyNotPayable(answer.data))
      openOrders(1500)
    }
  }

  return { payInfo, payInfoLoading, hasFailed, isPayable, getPayInfo }
}
