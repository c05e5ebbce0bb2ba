import { Calculation, orderDetail, orderList, PayState, submitOrder as submit, type OrderCheckPass, type OrderSubmitBody } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import { recountCart } from '@/composables/useCartBuyNum'
import { useSentOrder } from '@/composables/useSentOrder'
import { hideLoading, modal, showLoading, useIsLeft } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { msg } from '@/utils/common'
import { getPayResultInfo } from '@/utils/payment'
import { shownOf } from './groups'
import { obstacleTo } from './obstacle'
import { submitStateVar } from './order'
import { choicesOf, isRefusal, isUnchanged, submitBody } from './requests'
import type { useAddress } from './useAddress'
import type { ClosedStore } from './useClosedStore'
import type { OrderDesk } from './useOrder'
import { usePayState } from './usePayState'

interface Helpers {
  closedStore: ClosedStore
  testConfirmOrder: () => Promise<OrderCheckPass | undefined>
  /** Whether all goods can be sent to the chosen address. */
  isServed: () => Promise<boolean>
  address: ReturnType<typeof useAddress>
}

/** Submits the order and opens the payment page. Prevents double orders, and orders that differ from what the buyer has seen. */
export const useSubmit = ({ order, whenCalculated, confirmOrder }: OrderDesk, { closedStore, testConfirmOrder, isServed, address }: Helpers) => {
  const { queryPayState, hasFailed } = usePayState(order, address.operateAddress)
  const { run } = useBusy(L('正在提交订单'))
  const isLeft = useIsLeft()

  /** Hides the loading overlay while a dialog is open. Returns false without a dialog if the buyer has left the page. */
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

  /** The check of a same-city store's order can expire before the order is submitted. The check is then repeated. */
  const submitChecked = async (body: OrderSubmitBody) => {
    const answer = await submit(body)
    const isStale = order.o2o_methodType > 0 && body.checkId && answer.msg?.includes('无权访问')
    if (!isStale) return answer
    if (!await check()) return { ...answer, msg: '' }
    body.checkId = order.checkId
    return submit(body)
  }
  const { readEarlier, find, send, wantsAnother } = useSentOrder({
    list: () => orderList({ shopType: order.goodsData[0]!.shopType, time: 0, state: '', current: 1, pageSize: 10 }),
    detail: (orderSn) => orderDetail({ orderSn }),
    submit: submitChecked,
    change: 'orderChanged',
  })

  /** Submits `order.sent`, unless the server already has it, and opens the payment page. */
  const proceed = async () => {
    const sent = order.sent!
    if (!sent.paySn) {
      const data = await send(sent)
      if (data === false) order.sent = undefined
      if (!data) return
      sent.paySn = data.paySn
      closedStore.syncO2oClosedInfo(data)
    }
    // If the order couldn't be created, its goods are still in the cart.
    if (await passClosedStore() && await queryPayState(sent.paySn) === 'failed') order.sent = undefined
    else if (order.route.isCart) void recountCart(order.route.cartScene)
  }

  /** Whether a payment has failed or is no longer possible, for example because the buyer has put the phone away until the order was closed. */
  const isClosed = async (paySn: string) => (await getPayResultInfo(paySn))?.payState === PayState.Failed

  /** Whether this deposit order's final payment may be under way. If so, its payment page is opened again. */
  const isBeingPaid = async (orderSn: string) => {
    const { paySn } = begunPayment<{ paySn?: string }>(orderSn).get() ?? {}
    if (!paySn || await isClosed(paySn)) return false
    await queryPayState(paySn)
    return true
  }

  /** Whether the order may be submitted, although an earlier attempt may have succeeded. The final payment of a deposit order may be submitted again unless it is under way. */
  const mayOrderAnew = async () => {
    if (order.route.orderSn) return !await isBeingPaid(order.route.orderSn)
    if (!order.sent) return true
    const found = order.sent.paySn ? { data: { paySn: order.sent.paySn } } : await find(order.sent)
    if (found === undefined) {
      msg(L('网络异常，请稍后重试'))
      return false
    }
    if (found) order.sent.paySn = found.data.paySn
    if (!found || await hasFailed(found.data.paySn)) return true
    if (!order.route.isCart) return ask(wantsAnother)
    // The ordered goods have left the cart: they can't be ordered again.
    const isPaidNow = await ask(() => modal({ title: L('提示'), content: L('之前的订单已提交，不能再修改。'), confirmText: L('去支付') }))
    if (isPaidNow) await queryPayState(found.data.paySn)
    return false
  }

  /**
   * Calculates the order once more, because the cart and its prices may have changed, here or on another phone. Submits the order only if
   * goods and prices are the same as when the buyer tapped the button. `isChecked`: a check has found problems, and the buyer has decided to continue.
   */
  const placeOrder = async (isChecked = false) => {
    const shown = shownOf(order)
    if (!await mayOrderAnew()) return
    order.sent = undefined
    await whenCalculated()
    const reading = readEarlier()
    // For the final payment of a deposit order, another calculation would only report the problem that the buyer has just decided about.
    const isSettled = isChecked && Boolean(order.route.orderSn)
    const found = await Promise.all([isSettled || confirmOrder(Calculation.Update), isChecked || check(), address.isAsShown()])
    if (!found.every(Boolean) || !await isServed() || isLeft()) return
    if (shownOf(order) !== shown) return msg(L('订单金额已更新，请确认后再提交'))
    if (!await passClosedStore()) return
    // The seller may have added fields for the buyer since the check.
    const body = obstacleTo(order) ?? submitBody(order)
    if (isRefusal(body)) return msg(L(body))
    // The rest of an order may be below the store's minimum after a check has removed some goods.
    const { submitText, submitState } = submitStateVar(order)
    if (!submitState) return msg(submitText.map((part) => L(part)).join(''))
    const earlier = await reading
    order.sent = { body, choices: choicesOf(order), earlier }
    await proceed()
  }

  const submitOrder = () => run(async () => {
    if (order.sent?.paySn && await isClosed(order.sent.paySn)) order.sent = undefined
    return isUnchanged(order) ? proceed() : placeOrder()
  })
  /** Submits the order in spite of the problems that a check has found, as the buyer has decided. */
  const goNext = () => run(() => placeOrder(true))

  return { submitOrder, goNext }
}
