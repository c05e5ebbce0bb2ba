import { orderDetail, orderList, submitOrder as submit, type OrderCheckPass, type OrderSubmitBody } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import { recountCart } from '@/composables/useCartBuyNum'
import { useSentOrder } from '@/composables/useSentOrder'
import { hideLoading, modal, showLoading, useIsLeft } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { msg } from '@/utils/common'
import { getPayResultInfo } from '@/utils/payment'
import { shownOf } from './groups'
import { choicesOf, isRefusal, isUnchanged, submitBody } from './requests'
import type { useAddress } from './useAddress'
import type { ClosedStore } from './useClosedStore'
import type { OrderDesk } from './useOrder'
import { usePayState } from './usePayState'

interface Helpers {
  closedStore: ClosedStore
  testConfirmOrder: () => Promise<OrderCheckPass | undefined>
  /** Whether all goods are sent to the chosen address. */
  isServed: () => Promise<boolean>
  address: ReturnType<typeof useAddress>
}

/** From a tap on the button to the cashier: one order, with the goods and at the sum that the buyer has seen. */
export const useSubmit = ({ order, whenCalculated, confirmOrder }: OrderDesk, { closedStore, testConfirmOrder, isServed, address }: Helpers) => {
  const { queryPayState, hasFailed } = usePayState(order, address.operateAddress)
  const { run } = useBusy(L('正在提交订单'))
  const isLeft = useIsLeft()

  /** The overlay makes room for a question. Who has left is asked nothing. */
  const ask = async (question: () => Promise<boolean>) => {
    if (isLeft()) return false
    hideLoading()
    const goesOn = await question()
    if (goesOn) showLoading(L('正在提交订单'), true)
    return goesOn
  }
  const passClosedStore = async () => !closedStore.shouldShowO2oClosedNotice() || ask(closedStore.ask)
  const check = async () => {
    const pass = await testConfirmOrder()
    closedStore.syncO2oClosedInfo(pass)
    return Boolean(pass)
  }

  /** A same-city store's check can go stale on the way: then it is made once more. */
  const submitChecked = async (body: OrderSubmitBody) => {
    const answer = await submit(body)
    const isStale = order.o2o_methodType > 0 && body.checkId && answer.msg?.includes('无权访问')
    if (!isStale) return answer
    if (!await check()) return { ...answer, msg: '' }
    body.checkId = order.checkId
    return submit(body)
  }
  const { readEarlier, find, send, wantsAnother } = useSentOrder({
    list: () => orderList({ shopType: Number(order.goodsData[0]!.shopType), time: 0, state: '', current: 1, pageSize: 10 }),
    detail: (orderSn) => orderDetail({ orderSn }),
    submit: submitChecked,
    change: 'orderChanged',
  })

  /** Takes the order that went out to its cashier, from wherever it has stopped. */
  const proceed = async () => {
    const sent = order.sent!
    if (!sent.paySn) {
      const data = await send(sent)
      if (data === false) order.sent = undefined
      if (!data) return
      sent.paySn = data.paySn
      closedStore.syncO2oClosedInfo(data)
    }
    if (await passClosedStore() && await queryPayState(sent.paySn) === 'failed') order.sent = undefined
    if (order.route.isCart) void recountCart(order.route.cartScene)
  }

  /** Money for this balance may be on its way: then its cashier opens once more. */
  const isBeingPaid = async (orderSn: string) => {
    const { paySn } = begunPayment<{ paySn?: string }>(orderSn).get() ?? {}
    if (!paySn || (await getPayResultInfo(paySn))?.payState === 3) return false
    await queryPayState(paySn)
    return true
  }

  /** A balance is just submitted anew. */
  const mayOrderAnew = async () => {
    if (order.route.orderSn) return !await isBeingPaid(order.route.orderSn)
    if (!order.sent) return true
    const found = order.sent.paySn ? { data: { paySn: order.sent.paySn } } : await find(order.sent)
    if (found === undefined) {
      msg(L('网络异常，请稍后重试'))
      return false
    }
    if (!found || await hasFailed(found.data.paySn)) return true
    if (!order.route.isCart) return ask(wantsAnother)
    // Its goods have left the cart: there is nothing to order anew.
    const isPaidNow = await ask(() => modal({ title: L('提示'), content: L('之前的订单已提交，不能再修改。'), confirmText: L('去支付') }))
    if (isPaidNow) await queryPayState(found.data.paySn)
    return false
  }

  /**
   * What the cart holds and what it costs may have changed, here or on another phone: all is calculated once more, and goes out
   * only as the buyer saw it at his tap. `isChecked` when he has just decided about what a check has found.
   */
  const placeOrder = async (isChecked = false) => {
    const shown = shownOf(order)
    if (!await mayOrderAnew()) return
    order.sent = undefined
    await whenCalculated()
    const reading = readEarlier()
    // A balance is checked by being calculated: what the buyer has just decided about would come up again.
    const isSettled = isChecked && Boolean(order.route.orderSn)
    const found = await Promise.all([isSettled || confirmOrder(2), isChecked || check(), address.isAsShown()])
    if (!found.every(Boolean) || !await isServed() || isLeft()) return
    if (shownOf(order) !== shown) return msg(L('订单金额已更新，请确认后再提交'))
    if (!await passClosedStore()) return
    const body = submitBody(order)
    if (isRefusal(body)) return msg(L(body))
    const earlier = await reading
    order.sent = { body, choices: choicesOf(order), earlier }
    await proceed()
  }

  const submitOrder = () => run(() => isUnchanged(order) ? proceed() : placeOrder())
  /** Orders past what a check has found: the buyer has decided. */
  const goNext = () => run(() => placeOrder(true))

  return { submitOrder, goNext }
}
