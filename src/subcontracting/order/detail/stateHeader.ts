import type { OrderDetail } from '@/api/business'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

const filled = (texts: (string | false | 0 | undefined)[]) => texts.filter((text): text is string => Boolean(text))

/** The states of the order, its stock and its rider, joined into one text. */
const statement30 = ({ orderStateValue, stockStateValue, riderState, riderStateValue }: OrderDetail) =>
  filled([orderStateValue, stockStateValue, riderState && riderStateValue]).join('、')

const unpaidHeader = (order: OrderDetail, stateTime: string): StateHeader => {
  const { orderType, orderSubState, presellInfo: presale = {}, ladderGroupDetailInfo: ladder = {}, payState, actualPayment } = order
  const isBalance = orderSubState === 102
  const isCounted = orderType === 105 && isBalance && (ladder.depositRemainTime ?? 0) > 0
  const startsLater = orderType === 103 && isBalance && !presale.isStartRemainPay
  const header = {
    title: statement30(order),
    canPay: !isCounted && !startsLater && !(orderType === 103 && isBalance && (presale.depositRemainTime ?? 0) > 0),
  }
  if (startsLater) return { ...header, time: (presale.remainStartTime ?? '') + L('开始付尾款') }
  if (orderType === 104) return { ...header, time: L('剩余') + stateTime + L('自动关闭') }
  if (!stateTime) return header
  return { ...header, time: L('剩余') + stateTime + (isCounted ? L('生成') : ''), due: payState === 0 && !isCounted ? actualPayment : undefined }
}

const toShipText = ({ deliverMethod, stockStateValue, orderStateValue, riderState = 0, riderStateValue }: OrderDetail) => {
  const isRiding = riderState >= 10 && riderState <= 40
  const text = deliverMethod === 2 ? L('等待卖家备货完成') : stockStateValue || !isRiding && orderStateValue
  return filled([text, riderState && riderStateValue]).join('、')
}

const pictures: Record<number, string> = {
  31: 'order_new/wait_receive.png', 40: 'order_new/success.png', 0: 'order-detail/to_pay_dark.png', 50: 'order_new/close.png',
}

/** The order's state as the top of the page shows it. `stateTime` is the text of its countdown. */
export const stateHeader = (order: OrderDetail, stateTime: string, virtualText: string): StateHeader => {
  const { orderState = NaN, deliverMethod, isVirtualGoods, shopType, orderStateValue = '', refuseReason, refuseRemark } = order
  if (orderState === 10) return unpaidHeader(order, stateTime)
  if (orderState === 20) return { picture: 'order_new/delivered.png', title: toShipText(order) }
  if (orderState === 30) {
    const notes = filled([isVirtualGoods === 2 && shopType === 2 && virtualText])
    return deliverMethod === 2
      ? { picture: 'order_new/wait_use.png', title: isVirtualGoods === 1 ? L('等待买家提货') : orderStateValue, notes }
      : { picture: 'order_new/wait_receive.png', title: statement30(order), notes }
  }
  return { picture: pictures[orderState], title: statement30(order), notes: filled([refuseReason, refuseRemark]) }
}
