import { OrderState } from '@/api/business'
import type { PickupOrderRow } from '@/api/pickup'

/** Label and time of the order's latest step. */
export const stepTime = ({ orderState, createTime, deliverTime, finishTime }: PickupOrderRow) => {
  if (orderState <= OrderState.ToShip) return { label: '下单时间', time: createTime }
  if (orderState === OrderState.Shipped) return { label: '备货时间', time: deliverTime }
  if (orderState === OrderState.Completed) return { label: '核销时间', time: finishTime }
  return undefined
}

/** Number of waiting orders, shown after a tab's name. Empty for 0. */
export const countNote = (count = 0) => count > 0 ? `(${count > 99 ? '99+' : count})` : ''
