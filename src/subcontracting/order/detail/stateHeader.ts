import { DeliverMethod, DepositState, OrderState, OrderType, RiderState, type OrderDetail } from '@/api/business'
import { GoodsKind, ShopType } from '@/api/goods'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

const filled = (texts: (string | false | 0 | undefined)[]) => texts.filter((text): text is string => Boolean(text))

/** The states of the order, its stock and its rider, joined into one text. */
const stateText = ({ orderStateValue, stockStateValue, riderState, riderStateValue }: OrderDetail) =>
  filled([orderStateValue, stockStateValue, riderState && riderStateValue]).join('、')

const unpaidHeader = (order: OrderDetail, stateTime: string): StateHeader => {
  const { orderType, orderSubState, presellInfo: presale = {}, ladderGroupDetailInfo: ladder = {}, payState, actualPayment } = order
  const isBalance = orderSubState === DepositState.BalanceDue
  const isCounted = orderType === OrderType.LadderGroup && isBalance && (ladder.depositRemainTime ?? 0) > 0
  const startsLater = orderType === OrderType.Presale && isBalance && !presale.isStartRemainPay
  const header = {
    title: stateText(order),
    canPay: !isCounted && !startsLater && !(orderType === OrderType.Presale && isBalance && (presale.depositRemainTime ?? 0) > 0),
  }
  if (startsLater) return { ...header, time: (presale.remainStartTime ?? '') + L('开始付尾款') }
  if (orderType === OrderType.Seckill) return { ...header, time: L('剩余') + stateTime + L('自动关闭') }
  if (!stateTime) return header
  return { ...header, time: L('剩余') + stateTime + (isCounted ? L('生成') : ''), due: payState === 0 && !isCounted ? actualPayment : undefined }
}

const toShipText = ({ deliverMethod, stockStateValue, orderStateValue, riderState = 0, riderStateValue }: OrderDetail) => {
  const isRiding = riderState >= RiderState.Waiting && riderState <= RiderState.ToBuyer
  const text = deliverMethod === DeliverMethod.Pickup ? L('等待卖家备货完成') : stockStateValue || !isRiding && orderStateValue
  return filled([text, riderState && riderStateValue]).join('、')
}

const pictures: Partial<Record<OrderState, string>> = {
  [OrderState.PartlyShipped]: 'order_new/wait_receive.png', [OrderState.Completed]: 'order_new/success.png',
  [OrderState.Cancelled]: 'order-detail/to_pay_dark.png', [OrderState.Closed]: 'order_new/close.png',
}

/** The order's state as the top of the page shows it. `stateTime` is the text of its countdown. */
export const stateHeader = (order: OrderDetail, stateTime: string, virtualText: string): StateHeader => {
  const { orderState, deliverMethod, isVirtualGoods, shopType, orderStateValue = '', refuseReason, refuseRemark } = order
  if (orderState === OrderState.ToPay) return unpaidHeader(order, stateTime)
  if (orderState === OrderState.ToShip) return { picture: 'order_new/delivered.png', title: toShipText(order) }
  if (orderState === OrderState.Shipped) {
    const notes = filled([isVirtualGoods === GoodsKind.Virtual && shopType === ShopType.SameCity && virtualText])
    return deliverMethod === DeliverMethod.Pickup
      ? { picture: 'order_new/wait_use.png', title: isVirtualGoods === GoodsKind.Physical ? L('等待买家提货') : orderStateValue, notes }
      : { picture: 'order_new/wait_receive.png', title: stateText(order), notes }
  }
  return { picture: pictures[orderState!], title: stateText(order), notes: filled([refuseReason, refuseRemark]) }
}
