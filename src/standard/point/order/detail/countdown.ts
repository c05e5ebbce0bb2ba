import { OrderState } from '@/api/business'
import type { PointsOrderDetail } from '@/api/integral'
import { toMinute } from '@/utils/common'

const day = 86_400_000

/** Time at which the server closes an unpaid order, or marks a shipped one as received. */
export const endOf = ({ orderState, createTime, autoReceiveTime }: Pick<PointsOrderDetail, 'orderState' | 'createTime' | 'autoReceiveTime'>) => {
  if (orderState === OrderState.Shipped) return toMinute(autoReceiveTime)
  const created = orderState === OrderState.ToPay && toMinute(createTime)
  return created ? created + day : undefined
}
