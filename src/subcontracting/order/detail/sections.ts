import { DeliverMethod, EffectiveState, isAmong, OrderState, OrderStep, RiderState, StockState, type OrderDetail } from '@/api/business'
import { EffectivePeriod, GoodsKind, ShopType } from '@/api/goods'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

/** Which cards show the order's state at the top of the page. */
export const headerCards = (order: OrderDetail, showMap = true) => {
  const { orderState: state = NaN, riderState = 0, deliverMethod, shopType, stockState } = order
  const isSelfDelivery = order.isSelfDelivery === 1
  const isRiding = isAmong(riderState, RiderState.ToStore, RiderState.AtStore, RiderState.ToBuyer)
  const showO2oRiderMap = showMap && deliverMethod === DeliverMethod.SameCity && !isSelfDelivery && state < OrderState.Completed && isRiding
  const showO2oRiderState = deliverMethod === DeliverMethod.SameCity
    && (state === OrderState.Completed || riderState === RiderState.Delivered || state === OrderState.ToShip && isRiding || state === OrderState.Shipped && (isSelfDelivery || isRiding))
  const showO2oStatusCard = shopType === ShopType.SameCity && !showO2oRiderState
    && (state === OrderState.ToAccept || state === OrderState.ToShip && (riderState === RiderState.Waiting || isAmong(stockState, StockState.Preparing, StockState.Ready)))
  const showDetailState = !showO2oRiderState && !showO2oStatusCard && (deliverMethod !== DeliverMethod.SameCity || state <= OrderState.ToPay || state >= OrderState.Completed)
  return { showO2oRiderMap, showO2oRiderState, showO2oStatusCard, showDetailState }
}

/** State of a same-city order before its delivery begins or its buyer can fetch it. */
export const o2oStatusCardInfo = ({ orderState, orderStateValue, riderState, stockState, stockStateValue, deliverMethod }: OrderDetail): StateHeader => {
  const isFetched = deliverMethod === DeliverMethod.Pickup
  const notes = [isFetched
    ? L('等待商家接单，若长时间未接单，商家可能已打烊，该店会在次日营业时间进行接单')
    : L('等待商家接单配送，若长时间未接单，商家可能已打烊，该店会在次日营业时间进行接单')]
  if (orderState === OrderState.ToAccept) return { title: orderStateValue || L('待商家接单'), notes }
  if (riderState === RiderState.Waiting) return { title: L('待骑手接单'), notes: [L('商家已经呼叫骑手接单，请耐心等待...')], picture: 'order-detail/qishou.png' }
  if (stockState === StockState.Preparing) return { title: stockStateValue || L('备货中'), notes: [L('商家已接单，正在配货中...')] }
  if (stockState === StockState.Ready) return { title: L('待发货'), notes: [isFetched ? L('货已配好，等待买家提货') : L('货已配好，等待商家同城配送...')] }
  return { title: L('待接单'), notes }
}

/** Period in which virtual goods can be used. */
export const virtualState = ({ effectiveState, effectiveTime, expireTime, verifyInfo }: OrderDetail) => ({
  state: effectiveState,
  stateText: effectiveState === EffectiveState.Upcoming ? L('未生效，生效时间：') + (effectiveTime ?? '')
    : effectiveState !== EffectiveState.Valid ? ''
      : verifyInfo?.effectivePeriod === EffectivePeriod.Unlimited ? L('长期有效') : `${expireTime ?? ''} ${L('到期')}`,
})

/** Virtual goods that needn't be verified in the store have no code. */
export const isWithoutCode = ({ isVirtualGoods, verifyInfo }: OrderDetail) => isVirtualGoods === GoodsKind.Virtual && verifyInfo?.isNeedVerify === 0

/** Mode of `PickOrderInfo` for the whole order; undefined when it is hidden. */
export const pickupMode = (order: OrderDetail) => {
  const { childOrdersVOS = [], selfPickupPointInfo, stockState, orderState } = order
  const isFetched = childOrdersVOS.every(({ deliverMethod }) => deliverMethod === DeliverMethod.Pickup)
  if (!isFetched || !selfPickupPointInfo || stockState === StockState.Preparing && orderState !== OrderState.ToAccept) return undefined
  return isWithoutCode(order) ? 'noCode' : orderState === OrderState.ToPay ? 'onlyMobile' : 'normal'
}

/** Mode of `PickOrderInfo` in each store's part; undefined when the delivery method is hidden there. */
export const storePickupMode = (order: OrderDetail) => {
  const { orderState, stockState, deliverMethod } = order
  const isOpen = orderState === OrderState.ToPay || orderState === OrderState.ToShip && stockState === StockState.Preparing && deliverMethod === DeliverMethod.Pickup
  return isOpen && deliverMethod !== DeliverMethod.SameCity ? isWithoutCode(order) ? 'noCode' : 'normal' : undefined
}

export const hasReceiver = ({ childOrdersVOS = [], isVirtualGoods }: OrderDetail) =>
  isVirtualGoods === GoodsKind.Physical && childOrdersVOS.some(({ deliverMethod }) => isAmong(deliverMethod, DeliverMethod.Express, DeliverMethod.SameCity))

const logLabels: Partial<Record<OrderStep, string>> = {
  [OrderStep.Created]: '创建时间', [OrderStep.Paid]: '付款时间', [OrderStep.Completed]: '完成时间', [OrderStep.DepositPaid]: '定金支付时间',
}

const getStateTitle = (step: OrderStep, deliverMethod?: DeliverMethod) =>
  L(step === OrderStep.Shipped ? deliverMethod === DeliverMethod.Express ? '发货时间' : '备货时间' : logLabels[step] ?? '取消时间')

/** Details of an order with their labels, such as order number and payment time. */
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
    isSupplementOrder && !logs.some(({ orderStateLog }) => orderStateLog === OrderStep.Created) && [L('创建时间'), createTime],
    ...logs
      .filter(({ orderStateLog }) => !(isSupplementOrder && showPayTime === false && orderStateLog === OrderStep.Paid))
      .map(({ orderStateLog, logTime }): [string, string] => [getStateTitle(orderStateLog, deliverMethod), logTime]),
  ]
  return facts.filter((fact): fact is [string, string] => Boolean(fact && fact[1]))
}
