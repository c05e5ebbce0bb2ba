import { computed, onScopeDispose, shallowRef } from 'vue'
import { orderDetail, type OrderDetail } from '@/api/business'
import { onHide, onShow, prePage, useMove } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import { voucherOf, type Voucher } from './voucher'

interface Below { updateList: () => void, updateDetail: () => void }

/** An order's code, and the wait for the store to read it. */
export const useVoucher = (orderSn: string) => {
  const move = useMove()
  const order = shallowRef<OrderDetail>()
  const refusal = shallowRef<Voucher>()
  const hasFailed = shallowRef(false)
  const voucher = computed(() => refusal.value ?? (order.value && voucherOf(order.value)))

  let timer: ReturnType<typeof setTimeout> | undefined
  let question = 0
  const stop = () => {
    clearTimeout(timer)
    question++
  }

  const leave = () => {
    const below = prePage<Below>()
    below?.updateList?.()
    below?.updateDetail?.()
    back()
  }

  /** Asks again three seconds after each answer, until the goods are handed over. */
  const poll = async () => {
    stop()
    const mine = question
    const answer = await orderDetail({ orderSn }).catch(() => undefined)
    if (mine !== question || !answer?.data) return
    if (answer.data.orderState !== 40) return void (timer = setTimeout(poll, 3000))
    msg(L('核销成功'))
    move(leave, 2000)
  }

  const load = async () => {
    const mine = question
    hasFailed.value = false
    const answer = await orderDetail({ orderSn }).catch(() => undefined)
    if (answer?.state === 200) order.value = answer.data
    else if (answer) refusal.value = { kind: 'error', text: answer.msg }
    else hasFailed.value = true
    if (mine === question && voucher.value?.kind === 'code') void poll()
  }
  void load()

  onShow(() => {
    if (order.value?.orderState === 30 && voucher.value?.kind === 'code') void poll()
  })
  onHide(stop)
  onScopeDispose(stop)

  return { order, voucher, hasFailed, load }
}
