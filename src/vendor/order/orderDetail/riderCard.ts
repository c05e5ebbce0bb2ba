import type { SellerOrderDetail, SellerRiderTrack } from '@/api/sellerOrder'
import { L } from '@/utils/base'

type Test = (order: SellerOrderDetail) => boolean

const isComing: Test = ({ deliverMethod, orderState, riderState }) => deliverMethod === 3 && orderState === 20 && (riderState === 20 || riderState === 30)
const isBringing: Test = ({ deliverMethod, orderState, riderState }) => deliverMethod === 3 && orderState === 30 && riderState === 40

/** Whether a rider is on the way, and can be shown on the map. */
export const isOnMap: Test = (order) => isComing(order) || isBringing(order)
/** Whether the page's header shows the rider instead of the order's steps. */
export const hasRiderCard: Test = (order) => isOnMap(order) || order.deliverMethod === 3 && order.orderState === 30 && order.isSelfDelivery === 1

const courierTexts: Record<number, string> = { 20: '骑手正在前往商家', 30: '骑手已到店，订单即将送出' }

/** Texts about a same-city delivery, from the order and the rider's last known data. */
export const riderCard = (order: SellerOrderDetail, track: SellerRiderTrack) => {
  const { stockState, stockStateValue, riderState = 0, riderStateValue, riderInfo, deliverName, deliverMobile, pickupTime } = order
  const isSelf = order.isSelfDelivery === 1
  const isOut = stockState === 1 ? riderState > 10 : riderState < 50
  const name = track.riderName || (riderInfo ? riderInfo.riderName : deliverName)
  const courier = isSelf ? '商家正在为您配送' : courierTexts[riderState] ?? '骑手正在为您配送'
  return {
    state: [stockState === 1 && stockStateValue, riderStateValue].filter(Boolean).join('、') || (isSelf ? L('商家自送') : ''),
    courier: isSelf || riderState > 1 && riderState < 50 ? `${L(courier)}，${L('配送员')}：${name || '--'}` : '',
    arrival: pickupTime && !isSelf && isOut ? `${L('预计送达')}${pickupTime}` : '',
    hasRider: isOut,
    name: name || '',
    tag: isSelf ? L('商家自送') : track.logisticName || riderInfo?.logisticName || L('三方配送'),
    phone: String(track.riderPhone || riderInfo?.riderPhone || deliverMobile || ''),
  }
}
