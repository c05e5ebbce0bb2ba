import { AnswerState, OrderProblem } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import { checkPointsOrder, pointsOrderDetail, pointsOrderList, readPointsPayInfo, submitPointsOrder, type PointsOrderBody } from '@/api/integral'
import { isSameReceiver } from '@/components/checkout/addresses'
import { getOrderFrom } from '@/components/checkout/orderFrom'
import { handlePreInfo } from '@/components/checkout/reserveFields'
import { useBusy } from '@/composables/useBusy'
import { useOrderException } from '@/composables/useOrderCheck'
import { useSentOrder, type SentOrder } from '@/composables/useSentOrder'
import { replacePage, useMove } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import type { PointsDesk, usePointsOrder } from './usePointsOrder'

const submitBody = ({ route, orderAddress, isVG, virtualPre, useIntegral, invoiceId, remark }: PointsDesk): PointsOrderBody => ({
  addressId: orderAddress?.addressId,
  orderFrom: getOrderFrom() || undefined,
  productId: Number(route.productId),
  number: route.number,
  remark,
  invoiceId: invoiceId ?? '',
  integral: useIntegral,
  ...isVG !== GoodsKind.Physical && { reserveInfoList: virtualPre.map(({ reserveName, reserveValue, reserveNameId }) => ({ reserveName, reserveValue, reserveNameId })) },
})

/**
 * Submits the order and opens the payment page. An unchanged order is never submitted twice: another tap
 * only repeats the steps that have failed.
 */
export const useSubmit = ({ order, takeNewPrice, isWorkedOut, readAddress }: ReturnType<typeof usePointsOrder>, popup: Parameters<typeof useOrderException>[0]) => {
  const { isBusy, run } = useBusy()
  const { found, showException } = useOrderException(popup, [OrderProblem.PriceChanged])
  const move = useMove()
  const { readEarlier, find, send, wantsAnother } = useSentOrder({
    list: () => pointsOrderList({ state: '', current: 1, pageSize: 10 }),
    detail: pointsOrderDetail,
    submit: submitPointsOrder,
    change: 'pointsOrderChanged',
  })
  /** Order that was submitted last; undefined if the server refused it. */
  let sent: SentOrder<PointsOrderBody> | undefined

  const moveOn = (path: string, query: Record<string, unknown> = {}, after = 0) => move(() => replacePage(path, query), after)

  const check = async () => {
    const { productId, cashPrice, integralPrice } = order.allData!.product
    const answer = await checkPointsOrder({ number: order.route.number, productId, cashPrice, integralPrice })
    if (answer.state === AnswerState.OrderException) {
      // Updates the price on the page before the popup asks whether the buyer accepts it.
      await takeNewPrice()
      showException(answer.data, answer.msg)
    } else if (answer.state !== 200) msg(answer.msg)
    return answer.state === 200
  }

  const isFilled = async () => {
    if (order.isVG !== GoodsKind.Physical) return handlePreInfo(order.virtualPre)
    const shown = order.orderAddress
    // If the addresses can't be loaded, the address on the page is used.
    if (!await readAddress() && !shown) return false
    const { orderAddress } = order
    if (!orderAddress) msg(L('请设置收货地址'))
    else if (shown && !isSameReceiver(shown, orderAddress)) msg(L('收货地址已更新，请确认后再提交'))
    else return true
    return false
  }

  const follow = async (paySn: string) => {
    const { state, msg: text } = await readPointsPayInfo({ paySn, payFrom: 1 })
    if (state === 200) return moveOn('/standard/point/product/pay', { paySn, payMethodType: 'create' })
    if (state !== AnswerState.NothingToPay) return msg(text)
    msg(text + L(',2s后自动跳转订单列表'))
    moveOn('/standard/point/order/list', {}, 2000)
  }

  /** Carries out the remaining steps up to the payment page: submit the order, unless that is done, and read the amount to pay. */
  const proceed = async (underWay: SentOrder<PointsOrderBody>) => {
    if (!underWay.paySn) {
      const data = await send(underWay)
      if (data === false) sent = undefined
      if (!data) return
      // No pay number: the response was lost, and the order was found in the member's list, already paid.
      if (!data.paySn) {
        msg(L('提交成功'))
        return moveOn('/standard/point/order/list', {}, 1000)
      }
      underWay.paySn = data.paySn
      void kvrStatEvent({ behaviorType: 'buy', paySn: data.paySn })
    }
    await follow(underWay.paySn)
  }

  const mayOrderAnew = async () => {
    const made = sent ? Boolean(sent.paySn) || await find(sent) : false
    if (made === undefined) msg(L('网络异常，请稍后重试'))
    return made ? wantsAnother() : made === false
  }

  /** Submits the order. `isChecked`: the buyer has just agreed to a new price. */
  const submitOrder = (isChecked = false) => run(async () => {
    if (!await isWorkedOut()) return
    if (sent && JSON.stringify(sent.body) === JSON.stringify(submitBody(order))) return proceed(sent)
    if (!await mayOrderAnew()) return
    sent = undefined
    const reading = readEarlier()
    if (!(isChecked || await check()) || !await isFilled() || !await isWorkedOut()) return
    const earlier = await reading
    sent = { body: submitBody(order), earlier }
    await proceed(sent)
  })
  return { isBusy, found, submitOrder }
}
