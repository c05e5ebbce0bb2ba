import { checkPointsOrder, readPointsPayInfo, submitPointsOrder, type PointsOrderBody } from '@/api/integral'
import { useBusy } from '@/composables/useBusy'
import { useOrderException } from '@/composables/useOrderCheck'
import { modal, replacePage, storage, useMove } from '@/shell'
import { handlePreInfo } from '@/subcontracting/order/confirmOrder/obstacle'
import { getOrderFrom } from '@/subcontracting/order/confirmOrder/requests'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import type { PointsDesk } from './usePointsOrder'

export const submitBody = ({ route, orderAddress, isVG, virtualPre, useIntegral, invoiceId, remark }: PointsDesk): PointsOrderBody => ({
  addressId: orderAddress?.addressId,
  orderFrom: getOrderFrom() || undefined,
  productId: Number(route.productId),
  number: route.number,
  remark,
  invoiceId: invoiceId ?? '',
  integral: useIntegral,
  ...isVG !== 1 && { reserveInfoList: virtualPre.map(({ reserveName, reserveValue, reserveNameId }) => ({ reserveName, reserveValue, reserveNameId })) },
})

/**
 * From the button to the cashier, with one order at most: one that the mall has accepted is only followed until the buyer
 * changes it, and one whose answer was lost is never sent again.
 */
export const useSubmit = (order: PointsDesk, popup: Parameters<typeof useOrderException>[0], isWorkedOut: () => Promise<boolean>) => {
  const { isBusy, run } = useBusy()
  const { found, showException } = useOrderException(popup, [7])
  const move = useMove()
  let submitted: { paySn: string, content: string } | undefined
  let isLost = false
  let isOver = false

  const moveOn = (path: string, query: Record<string, unknown> = {}, after = 0) => {
    isOver = true
    move(() => replacePage(path, query), after)
  }

  const leadToOrders = async () => {
    const isConfirmed = await modal({
      title: L('提示'), content: L('网络异常，订单可能已提交。请先到订单列表查看，以免重复下单。'), confirmText: L('查看订单'), cancelText: L('关闭'),
    })
    if (isConfirmed) moveOn('/standard/point/order/list')
  }

  const check = async () => {
    const { productId, cashPrice, integralPrice } = order.allData!.product
    const answer = await checkPointsOrder({ number: order.route.number, productId, cashPrice, integralPrice })
    if (answer.state === 267) showException(answer.data, answer.msg)
    else if (answer.state !== 200) msg(answer.msg)
    return answer.state === 200
  }

  const isFilled = () => {
    if (order.isVG !== 1) return handlePreInfo(order.virtualPre)
    if (!order.orderAddress) msg(L('请设置收货地址'))
    return Boolean(order.orderAddress)
  }

  const follow = async (paySn: string) => {
    const { state, msg: text } = await readPointsPayInfo({ paySn, payFrom: 1 })
    if (state === 200) return moveOn('/standard/point/product/pay', { paySn, payMethodType: 'create' })
    if (state !== 267) return
    msg(text + L(',2s后自动跳转订单列表'))
    moveOn('/standard/point/order/list', {}, 2000)
  }

  const submit = async () => {
    const body = submitBody(order)
    const answer = await submitPointsOrder(body).catch(() => undefined)
    const paySn = answer?.state === 200 && answer.data?.paySn
    if (paySn) {
      submitted = { paySn, content: JSON.stringify(body) }
      for (const draft of ['invoice_info', 'is_need_invoice']) storage.remove(draft)
      void kvrStatEvent({ behaviorType: 'buy', paySn })
      return follow(paySn)
    }
    // Without the mall's own word nobody knows whether the order was made.
    isLost = !answer?.state || answer.state === 200 || Boolean(answer.isLost)
    return isLost ? leadToOrders() : msg(answer!.msg)
  }

  const mayOrderAnew = () => !submitted || modal({
    title: L('提示'), content: L('修改前的订单已提交。重新下单会再生成一笔订单，确定重新下单吗？'), confirmText: L('重新下单'),
  })

  /** Orders; `isChecked` when the buyer has just agreed to a new price. */
  const submitOrder = (isChecked = false) => run(async () => {
    if (isOver || !await isWorkedOut()) return
    if (isLost) return leadToOrders()
    if (submitted?.content === JSON.stringify(submitBody(order))) return follow(submitted.paySn)
    if (!await mayOrderAnew()) return
    if ((isChecked || await check()) && isFilled() && await isWorkedOut()) await submit()
  })
  return { isBusy, found, submitOrder }
}
