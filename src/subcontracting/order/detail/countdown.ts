import { DepositState, OrderState, OrderType, type OrderDetail } from '@/api/business'
import { L } from '@/utils/base'
import { localTime, toMinute } from '@/utils/common'

export interface Countdown {
  seconds?: number
  /** In milliseconds. */
  moment?: number
  /** True when the order can't be paid after the countdown. */
  endsPayment?: boolean
}

const ladderCountdown = ({ ladderGroupDetailInfo: ladder, orderState, remainTime }: OrderDetail): Countdown | undefined => {
  const { orderSubState, depositRemainTime = 0, remainEndTime } = ladder ?? {}
  if (orderSubState === DepositState.DepositDue) return orderState === OrderState.Cancelled ? undefined : { seconds: remainTime, endsPayment: true }
  if (!orderSubState) return undefined
  // The server needs a moment to calculate the final payment, so the countdown is a minute longer.
  return { seconds: orderSubState === DepositState.BalanceDue && depositRemainTime > 0 ? depositRemainTime + 60 : remainEndTime }
}

const presaleCountdown = ({ presellInfo: presale = {}, orderState, remainTime }: OrderDetail): Countdown | undefined => {
  if (orderState === OrderState.Cancelled) return undefined
  if (presale.orderSubState === DepositState.DepositDue) return { seconds: remainTime }
  if (presale.orderSubState !== DepositState.BalanceDue) return undefined
  return presale.isStartRemainPay ? { seconds: presale.remainEndTime } : { moment: localTime(presale.remainStartTime)?.getTime() }
}

/** Time until the server changes the order: closes it, makes its final payment due, or marks it as received. */
export const countdownOf = (order: OrderDetail): Countdown | undefined => {
  const { orderType, orderState, deliverMethod = 0, remainTime = 0, cancelTime } = order
  if (orderType === OrderType.LadderGroup) return ladderCountdown(order)
  if (orderType === OrderType.Presale && order.presellInfo?.isAllPay === 0) return presaleCountdown(order)
  if (orderState === OrderState.Shipped) return { moment: toMinute(order.autoReceiveTime) }
  if (orderState !== OrderState.ToPay) return undefined
  if (remainTime && (orderType === OrderType.Seckill || deliverMethod > 0)) return { seconds: remainTime, endsPayment: orderType === OrderType.GroupBuying }
  if (deliverMethod > 0) return { moment: localTime(cancelTime)?.getTime() }
  return orderType === OrderType.GroupBuying ? { moment: (toMinute(cancelTime) ?? NaN) + remainTime * 1000 } : undefined
}

/** A seckill order whose time is up shows as closed before the server has closed it. */
export const closeExpired = (order: OrderDetail): OrderDetail => {
  const { orderType, orderState, remainTime = 0, refuseReason } = order
  const isExpired = orderType === OrderType.Seckill && orderState === OrderState.ToPay && remainTime <= 0 && !refuseReason
  return isExpired ? { ...order, orderState: OrderState.Cancelled, orderStateValue: L('交易关闭'), refuseReason: L('支付超时系统自动取消秒杀订单') } : order
}
