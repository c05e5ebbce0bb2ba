import { computed, onScopeDispose } from 'vue'
import { orderDetail, OrderState, type OrderDetail } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { events, onHide, onShow, useMove, useOpenPage } from '@/shell'
import { L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import { failure, voucherOf, type Voucher } from './voucher'

/** The pickup code of an order. Watches the order until the store has scanned the code. */
export const useVoucher = (orderSn: string) => {
  const page = useOpenPage()
  const move = useMove()
  const ask = () => orderDetail({ orderSn })

  /** An error response doesn't count as a failure: its message shows in place of the code. */
  const { data, hasFailed } = useAnswer(async () => {
    const { state, msg: text, data: order } = await ask()
    const shown: { voucher: Voucher, order?: OrderDetail } = state === 200 ? { order, voucher: voucherOf(order) } : { voucher: failure(text) }
    return { state: 200, msg: '', data: shown }
  }, { immediate: true, onData: ({ voucher }) => voucher.kind === 'code' && void poll() })

  const { data: latest, load: look } = useAnswer(ask, { isExtra: true })
  let timer: ReturnType<typeof setTimeout> | undefined
  let isLooking = false
  /** Checks the order again three seconds after each response, until the goods are handed over. */
  const poll = async () => {
    clearTimeout(timer)
    if (isLooking) return
    isLooking = true
    await look()
    isLooking = false
    if (latest.value?.orderState === OrderState.Completed) {
      msg(L('核销成功'))
      events.emit('orderChanged')
      move(back, 2000)
    } else if (page.isShown) timer = setTimeout(poll, 3000)
  }
  onShow(() => data.value?.order?.orderState === OrderState.Shipped && data.value.voucher.kind === 'code' && void poll())
  onHide(() => clearTimeout(timer))
  onScopeDispose(() => clearTimeout(timer))

  return { order: computed(() => data.value?.order), voucher: computed(() => data.value?.voucher), hasFailed }
}
