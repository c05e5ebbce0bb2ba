import { OrderState, OrderStep } from '@/api/business'
import type { PointsOrderDetail } from '@/api/integral'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

const pictures: Partial<Record<OrderState, string>> = {
  [OrderState.Cancelled]: 'to_pay',
  [OrderState.ToPay]: 'to_pay',
  [OrderState.ToShip]: 'delivered',
  [OrderState.Shipped]: 'wait_receive',
  [OrderState.Completed]: 'success',
}

/** Texts at the top of the page. `stateTime` is the text of the countdown. */
export const headerOf = ({ orderState, orderStateValue, cancelReasonContent, cancelRemark }: PointsOrderDetail, stateTime: string): StateHeader => {
  const [before, after] = orderState === OrderState.ToPay ? ['剩余', '自动关闭'] : ['还剩', '自动确认']
  return {
    title: orderStateValue,
    picture: `order-detail/${pictures[orderState]}.png`,
    time: stateTime && L(before!) + stateTime + L(after!),
    notes: orderState !== OrderState.Cancelled ? [] : [cancelReasonContent, cancelRemark].filter((text): text is string => Boolean(text)),
  }
}

const steps: Partial<Record<OrderStep, string>> = {
  [OrderStep.Created]: '创建时间：',
  [OrderStep.Paid]: '付款时间：',
  [OrderStep.Shipped]: '发货时间：',
  [OrderStep.Completed]: '完成时间：',
}

/** Steps of the order with their times, newest first. */
export const logOf = ({ orderLogList = [] }: PointsOrderDetail) =>
  orderLogList.map(({ orderStateLog, logTime }): [label: string, time: string] => [L(steps[orderStateLog] ?? '取消时间：'), logTime]).reverse()
