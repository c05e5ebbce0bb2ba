import { DeliverMethod, EffectiveState, OrderState } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import type { Step } from '@/vendor/component/StepRow.vue'
import { isService, stateText, taskText, wayText } from '../stateTexts'

export const titleOf = (order: SellerOrderDetail) => {
  const { orderState } = order
  if (orderState === OrderState.Cancelled) return L('订单已取消')
  if (orderState === OrderState.Completed) return L('订单完成')
  return isAmong(orderState, OrderState.ToPay, OrderState.ToShip, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Closed) ? stateText(order) : ''
}

const validityText = ({ effectiveState, effectiveTime = '', expireTime }: SellerOrderDetail) => {
  if (effectiveState === EffectiveState.Upcoming) return L('未生效，生效时间：') + effectiveTime
  if (effectiveState !== EffectiveState.Valid) return ''
  return expireTime ? L('已生效，到期时间：') + expireTime : L('已生效，长期有效')
}

const stateLine = (order: SellerOrderDetail, timeLeft: string) => {
  const { orderState, deliverMethod, orderNum = 0, shippedNum = 0, storeRemark } = order
  switch (orderState) {
    case OrderState.ToPay: return timeLeft && `${timeLeft}${L('后未付款')}，${L('订单将自动取消')}`
    case OrderState.ToShip: return taskText(order)
    case OrderState.PartlyShipped: return `${L('下单数量')}${orderNum}，${L('已发数量')}${shippedNum}`
    case OrderState.Shipped: return isService(order) ? validityText(order) : wayText(order, L('商品已完成备货，等待买家提货'))
    case OrderState.Completed: return deliverMethod === DeliverMethod.SameCity ? storeRemark : ''
    default: return ''
  }
}

/** Lines below the title of an order's state. `timeLeft` is the text of its payment countdown. */
export const linesOf = (order: SellerOrderDetail, timeLeft: string): string[] => {
  const { refuseReason, refuseRemark } = order
  const reason = refuseReason && `${L('取消原因')}：${[refuseReason, refuseRemark].filter(Boolean).join(',')}`
  return [stateLine(order, timeLeft), reason].filter((line): line is string => Boolean(line))
}

const stepTexts = ({ orderState, deliverMethod }: SellerOrderDetail) => {
  if (orderState === OrderState.Cancelled) return ['提交订单', '订单取消']
  if (orderState === OrderState.Closed) return ['提交订单', '交易关闭']
  return ['提交订单', '付款成功', deliverMethod === DeliverMethod.Pickup ? '等待提货' : '商品发货', '订单完成']
}

/** Index of the last step that an order has reached, by order state. */
const reached: Partial<Record<OrderState, number>> = {
  [OrderState.Cancelled]: 1, [OrderState.Closed]: 1,
  [OrderState.ToPay]: 0, [OrderState.ToShip]: 1, [OrderState.Shipped]: 2, [OrderState.PartlyShipped]: 2, [OrderState.Completed]: 3,
}

export const stepsOf = (order: SellerOrderDetail): Step[] => {
  const last = reached[order.orderState!]
  return stepTexts(order).map((text, index) => ({
    text: L(text), time: order.orderLogs?.[index]?.logTime,
    isReached: last === undefined || index <= last, isLit: last !== undefined && index <= last,
  }))
}
