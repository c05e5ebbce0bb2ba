import type { PayMethod } from '@/api/business'
import type { PayResult } from '@/composables/usePayment'
import { events, goBack, hideLoading, onShow, onUnload, replacePage, showLoading, stack, useIsLeft, useMove } from '@/shell'
import { L } from '@/utils/base'
import { msg, pause } from '@/utils/common'
import { getPayResultInfo } from '@/utils/payment'
import { outcomeOf, type PayOutcome } from './payRules'

const retries = 5
const retryPause = 1500

/** Page that opened the payment page. "create": the order confirmation. */
export type PayMethodType = 'create' | 'orderList' | 'orderDetail'

const messages: Record<PayOutcome, string> = {
  success: '支付成功!', fail: '支付失败,请重试～', cancel: '已取消支付', pending: '支付结果确认中，请稍后在订单列表查看',
}

/** Reads the result of a payment from the server, and opens the next page. `shopType` is the order's, so that the list of orders shows it. */
export const usePayResult = ({ paySn, liveId, payMethodType, shopType }: { paySn: string, liveId: number, payMethodType: PayMethodType, shopType?: string }) => {
  const move = useMove()
  let payResultLoading = false
  let resultRouting = false
  const isLeft = useIsLeft()

  const stopPayResultLoading = () => {
    if (payResultLoading) hideLoading()
    payResultLoading = false
  }
  const startPayResultLoading = () => {
    payResultLoading = true
    showLoading(L('支付结果确认中'), true)
  }
  onShow(() => payResultLoading && startPayResultLoading())
  onUnload(stopPayResultLoading)

  const openOrders = (state: number) => move(() => replacePage('/subcontracting/order/list', { state, shopType }), 1000)

  const backToOrders = () => {
    if (stack.length > 1) move(() => goBack(), 1000)
    else openOrders(0)
  }

  const normalPayTip = (outcome: PayOutcome, payMethod: PayMethod | undefined) => {
    const isPaid = outcome === 'success'
    msg(L(messages[outcome]), isPaid ? 'success' : 'none', isPaid ? 700 : undefined)
    if (!isPaid && (payMethod === 'wx' || payMethod === 'alipay')) openOrders(1)
    else if (payMethodType !== 'create') backToOrders()
    else if (isPaid) move(() => replacePage('/subcontracting/order/tradeSuccess', { orderSn: paySn, sourceType: 'tradeSuccess', shopType }))
    else openOrders(0)
  }

  const end = () => {
    stopPayResultLoading()
    events.emit('orderChanged')
  }

  /** Repeats the request for a while: the server may receive a payment later than the phone reports it. */
  const routePayResult = async (reported: PayResult, payMethod: PayMethod | undefined) => {
    if (resultRouting || isLeft()) return
    resultRouting = true
    startPayResultLoading()
    for (let retry = 0; !isLeft(); retry++) {
      const result = await getPayResultInfo(paySn)
      const payState = result?.payState
      const room = Number(result?.liveId) || liveId
      if (isLeft()) return
      const outcome = outcomeOf(payMethod, reported, payState) ?? (retry === retries ? 'pending' : undefined)
      if (outcome) {
        end()
        // The result page of live orders knows no pending payments: it would call them failed and offer another try.
        if (outcome === 'pending' || !(room > 0 || result?.isLiveOrder)) return normalPayTip(outcome, payMethod)
        return move(() => replacePage('/subcontracting/order/livePayResult', { paySn, resultType: reported, payMethodType, payState, liveId: room, shopType }))
      }
      await pause(retryPause)
    }
  }

  return { routePayResult }
}
