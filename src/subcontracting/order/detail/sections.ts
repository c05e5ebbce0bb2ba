import type { OrderDetail } from '@/api/business'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

/** Which cards show the order's state at the top of the page. */
export const headerCards = (order: OrderDetail, showMap = true) => {
  const { orderState: state = NaN, riderState = 0, deliverMethod, shopType, stockState } = order
  const isSelfDelivery = order.isSelfDelivery === 1
  const isRiding = [20, 30, 40].includes(riderState)
  const showO2oRiderMap = showMap && deliverMethod === 3 && !isSelfDelivery && state < 40 && isRiding
  const showO2oRiderState = deliverMethod === 3
    && (state === 40 || riderState === 50 || state === 20 && isRiding || state === 30 && (isSelfDelivery || isRiding))
  const showO2oStatusCard = shopType === 2 && !showO2oRiderState
    && (state === 15 || state === 20 && (riderState === 10 || stockState === 1 || stockState === 2))
  const showDetailState = !showO2oRiderState && !showO2oStatusCard && (deliverMethod !== 3 || state <= 10 || state >= 40)
  return { showO2oRiderMap, showO2oRiderState, showO2oStatusCard, showDetailState }
}

/** State of a same-city order before its delivery begins. */
export const o2oStatusCardInfo = ({ orderState, orderStateValue, riderState, stockState, stockStateValue }: OrderDetail): StateHeader => {
  const notes = [L('等待商家接单配送，若长时间未接单，商家可能已打烊，该店会在次日营业时间进行接单')]
  if (orderState === 15) return { title: orderStateValue || L('待商家接单'), notes }
  if (riderState === 10) return { title: L('待骑手接单'), notes: [L('商家已经呼叫骑手接单，请耐心等待...')], picture: 'order-detail/qishou.png' }
  if (stockState === 1) return { title: stockStateValue || L('备货中'), notes: [L('商家已接单，正在配货中...')] }
  if (stockState === 2) return { title: L('待发货'), notes: [L('货已配好，等待商家同城配送...')] }
  return { title: L('待接单'), notes }
}

/** Period in which virtual goods can be used; `state` 2 means now. */
export const virtualState = ({ effectiveState, effectiveTime, expireTime, verifyInfo }: OrderDetail) => ({
  state: effectiveState,
  stateText: effectiveState === 1 ? L('未生效，生效时间：') + (effectiveTime ?? '')
    : effectiveState !== 2 ? ''
      : verifyInfo?.effectivePeriod === 1 ? L('长期有效') : `${expireTime ?? ''} ${L('到期')}`,
})

/** Virtual goods that needn't be verified in the store have no code. */
export const isWithoutCode = ({ isVirtualGoods, verifyInfo }: OrderDetail) => isVirtualGoods === 2 && verifyInfo?.isNeedVerify === 0

/** Mode of `PickOrderInfo` for the whole order; undefined when it is hidden. */
export const pickupMode = (order: OrderDetail) => {
  const { childOrdersVOS = [], selfPickupPointInfo, stockState, orderState } = order
  const isFetched = childOrdersVOS.every(({ deliverMethod }) => deliverMethod === 2)
  if (!isFetched || !selfPickupPointInfo || stockState === 1 && orderState !== 15) return undefined
  return isWithoutCode(order) ? 'noCode' : orderState === 10 ? 'onlyMobile' : 'normal'
}

/** Mode of `PickOrderInfo` in each store's part; undefined when the delivery method is hidden there. */
export const storePickupMode = (order: OrderDetail) => {
  const { orderState, stockState, deliverMethod } = order
  const isOpen = orderState === 10 || orderState === 20 && stockState === 1 && deliverMethod === 2
  return isOpen && deliverMethod !== 3 ? isWithoutCode(order) ? 'noCode' : 'normal' : undefined
}

export const hasReceiver = ({ childOrdersVOS = [], isVirtualGoods }: OrderDetail) =>
  isVirtualGoods === 1 && childOrdersVOS.some(({ deliverMethod }) => deliverMethod === 1 || deliverMethod === 3)

const logLabels: Record<number, string> = { 10: '创建时间', 20: '付款时间', 40: '完成时间', 102: '定金支付时间' }

const getStateTitle = (orderStateLog: number, deliverMethod?: number) =>
  L(orderStateLog === 30 ? deliverMethod === 1 ? '发货时间' : '备货时间' : logLabels[orderStateLog] ?? '取消时间')

/** The order's numbers and times, each with its label. */
export const orderFacts = (order: OrderDetail): [label: string, text: string][] => {
  const { isSupplementOrder, invoice, orderTypeValue, orderSn, tradeSn, supplementRemark, createTime, showPayTime, deliverMethod } = order
  const remark = isSupplementOrder ? order.storeRemark : order.orderRemark
  const logs = [...order.orderLogs ?? []].reverse()
  const facts: ([string, string | undefined] | false | undefined)[] = [
    [L('发票'), invoice?.invoiceTitle || '--'],
    [L('订单类型'), orderTypeValue && orderTypeValue + L('订单')],
    [L('订单编号'), orderSn],
    [L('交易流水'), tradeSn],
    isSupplementOrder && [L('补单备注'), supplementRemark || '--'],
    [L('订单备注'), remark],
    isSupplementOrder && !logs.some(({ orderStateLog }) => orderStateLog === 10) && [L('创建时间'), createTime],
    ...logs
      .filter(({ orderStateLog }) => !(isSupplementOrder && showPayTime === false && orderStateLog === 20))
      .map(({ orderStateLog, logTime }): [string, string] => [getStateTitle(orderStateLog, deliverMethod), logTime]),
  ]
  return facts.filter((fact): fact is [string, string] => Boolean(fact && fact[1]))
}
