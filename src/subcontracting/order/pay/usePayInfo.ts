import { computed } from 'vue'
import { AnswerState, readPayInfo } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { replacePage, useMove } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { whyNotPayable } from './payRules'

/** Amount and state of a pay number. When it can't be paid, an error message shows and the list of orders opens, at those of `shopType`. */
export const usePayInfo = (paySn: string, payFrom: 1 | 2, shopType?: string) => {
  const move = useMove()
  const leave = (text: string, after: number) => {
    msg(text)
    move(() => replacePage('/subcontracting/order/list', { state: 0, shopType }), after)
  }

  const { data: payInfo, hasFailed, load, forget } = useAnswer(() => readPayInfo({ paySn, payFrom }), {
    onData: (info) => {
      const reason = whyNotPayable(info)
      if (reason) leave(reason, 1500)
    },
    onRefused: ({ state, msg: text }) => {
      if (state !== AnswerState.NothingToPay) return msg(text)
      forget()
      leave(text + L(',2s后自动跳转订单列表'), 2000)
    },
  })
  const isPayable = computed(() => Boolean(payInfo.value && !whyNotPayable(payInfo.value)))

  return { payInfo, hasFailed, isPayable, getPayInfo: load }
}
