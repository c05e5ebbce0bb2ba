import type { PickupOrderRow } from '@/api/pickup'

/** When an order has reached the step that it is at. */
export const stepTime = ({ orderState, createTime, deliverTime, finishTime }: PickupOrderRow) => {
  if (orderState <= 20) return { label: '下单时间', time: createTime }
  if (orderState === 30) return { label: '备货时间', time: deliverTime }
  if (orderState === 40) return { label: '核销时间', time: finishTime }
  return undefined
}

/** How many wait, behind a tab's name; nothing at none. */
export const countNote = (count = 0) => count > 0 ? `(${count > 99 ? '99+' : count})` : ''
