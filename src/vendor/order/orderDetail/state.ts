import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import type { Step } from '@/vendor/component/steps'
import { isService, stateText, taskText, wayText } from '../stateTexts'

const isIn = ({ orderState }: SellerOrderDetail, ...states: number[]) => orderState !== undefined && states.includes(orderState)

export const titleOf = (order: SellerOrderDetail) => {
  if (isIn(order, 0)) return L('订单已取消')
  if (isIn(order, 40)) return L('订单完成')
  return isIn(order, 10, 20, 30, 31, 50) ? stateText(order) : ''
}

const validityText = ({ effectiveState, effectiveTime = '', expireTime }: SellerOrderDetail) => {
  if (effectiveState === 1) return L('未生效，生效时间：') + effectiveTime
  if (effectiveState !== 2) return ''
  return expireTime ? L('已生效，到期时间：') + expireTime : L('已生效，长期有效')
}

const stateLine = (order: SellerOrderDetail, timeLeft: string) => {
  const { orderState, deliverMethod, orderNum = 0, shippedNum = 0, storeRemark } = order
  switch (orderState) {
    case 10: return timeLeft && `${timeLeft}${L('后未付款')}，${L('订单将自动取消')}`
    case 20: return taskText(order)
    case 31: return `${L('下单数量')}${orderNum}，${L('已发数量')}${shippedNum}`
    case 30: return isService(order) ? validityText(order) : wayText(order, L('商品已完成备货，等待买家提货'))
    case 40: return deliverMethod === 3 ? storeRemark : ''
    default: return ''
  }
}

/** Lines below the title of an order's state. `timeLeft` is the text of its payment countdown. */
export const linesOf = (order: SellerOrderDetail, timeLeft: string): string[] => {
  const { refuseReason, refuseRemark } = order
  const reason = refuseReason && `${L('取消原因')}：${[refuseReason, refuseRemark].filter(Boolean).join(',')}`
  return [stateLine(order, timeLeft), reason].filter((line): line is string => Boolean(line))
}

const stepsTo = (end: string) => ['提交订单', end]
const allSteps = ({ deliverMethod }: SellerOrderDetail) => ['提交订单', '付款成功', deliverMethod === 2 ? '等待提货' : '商品发货', '订单完成']

/** Index of the last step that an order has reached, by order state. */
const reached: Record<number, number> = { 0: 1, 50: 1, 10: 0, 20: 1, 30: 2, 31: 2, 40: 3 }

export const stepsOf = (order: SellerOrderDetail): Step[] => {
  const texts = isIn(order, 0) ? stepsTo('订单取消') : isIn(order, 50) ? stepsTo('交易关闭') : allSteps(order)
  const last = reached[order.orderState!]
  return texts.map((text, index) => ({
    text: L(text), time: order.orderLogs?.[index]?.logTime,
    isReached: last === undefined || index <= last, isLit: last !== undefined && index <= last,
  }))
}
