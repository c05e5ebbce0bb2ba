import type { PointsOrderDetail } from '@/api/integral'
import type { StateHeader } from '@/components/order/DetailState.vue'
import { L } from '@/utils/base'

const pictures: Record<number, string> = { 10: 'to_pay', 20: 'delivered', 30: 'wait_receive', 40: 'success', 0: 'to_pay' }

/** Texts at the top of the page. `stateTime` is the text of the countdown. */
export const headerOf = ({ orderState, orderStateValue, cancelReasonContent, cancelRemark }: PointsOrderDetail, stateTime: string): StateHeader => {
  const [before, after] = orderState === 10 ? ['剩余', '自动关闭'] : ['还剩', '自动确认']
  return {
    title: orderStateValue,
    picture: `order-detail/${pictures[orderState]}.png`,
    time: stateTime && L(before!) + stateTime + L(after!),
    notes: orderState ? [] : [cancelReasonContent, cancelRemark].filter((text): text is string => Boolean(text)),
  }
}

const steps: Record<number, string> = { 10: '创建时间：', 20: '付款时间：', 30: '发货时间：', 40: '完成时间：' }

/** Steps of the order with their times, newest first. */
export const logOf = ({ orderLogList = [] }: PointsOrderDetail) =>
  orderLogList.map(({ orderStateLog, logTime }): [label: string, time: string] => [L(steps[orderStateLog] ?? '取消时间：'), logTime]).reverse()
