import { OrderState, RiderState, type OrderDetail } from '@/api/business'
import type { RiderTrack } from '@/api/delivery'
import { L } from '@/utils/base'

const steps: [state: RiderState, label: string][] =
  [[RiderState.ToStore, '已接单'], [RiderState.AtStore, '已到店'], [RiderState.ToBuyer, '配送中'], [RiderState.Delivered, '配送成功']]
const stateTitles: Partial<Record<RiderState, string>> = { [RiderState.AtStore]: '骑手已到店', [RiderState.ToBuyer]: '骑手配送中' }

/** Delivery progress of a same-city order, and its rider. The rider's `track` is more recent than the order, and comes first. */
export const riderCard = (order: OrderDetail, track: RiderTrack = {}) => {
  const state = track.riderState || order.riderState || RiderState.None
  const stateValue = track.riderStateValue || order.riderStateValue
  const name = track.riderName || order.riderInfo?.riderName || order.deliverName || ''
  const isSelfDelivery = order.isSelfDelivery === 1
  const isCompleted = order.orderState === OrderState.Completed || state >= RiderState.Delivered
  const isRiding = !isCompleted && !isSelfDelivery && state >= RiderState.ToStore

  const stateTitle = isCompleted ? L('订单已完成') : isSelfDelivery ? L('商家配送中') : stateValue || L(stateTitles[state] ?? '骑手已接单')
  const stateDesc = isCompleted
    ? isSelfDelivery ? L('商家自送成功') : L('骑手已将包裹送至楼栋门口')
    : isSelfDelivery ? L('商家正在为您配送') : L('骑手正在为您配送')

  return {
    isCompleted,
    isSelfDelivery,
    stateTitle,
    /** Empty while the time of arrival shows instead. */
    stateDesc: isRiding ? '' : stateDesc,
    arrival: isRiding ? (track.estimatedArrivalClockTime ?? order.estimatedArrivalClockTime) || '-' : '',
    name: name || (isCompleted ? L('骑手') : L('配送员')),
    hasRider: isCompleted || isSelfDelivery || state >= RiderState.ToStore || Boolean(name),
    logistic: isSelfDelivery ? L('商家自送') : track.logisticName || order.riderInfo?.logisticName || L('三方配送'),
    contactText: isSelfDelivery ? L('联系商家') : L('联系骑手'),
    contactPhone: String(track.riderPhone || order.riderInfo?.riderPhone || order.deliverMobile || ''),
    progress: isRiding ? steps.map(([step, label]) => ({ label: L(label), isDone: step <= state, isActive: step === state })) : [],
  }
}
