import { DeliverMethod, OrderState, RiderState, StockState } from '@/api/business'
import type { RiderTrack } from '@/api/delivery'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { L } from '@/utils/base'

type Test = (order: SellerOrderDetail) => boolean

const isComing: Test = ({ orderState, riderState }) => orderState === OrderState.ToShip && (riderState === RiderState.ToStore || riderState === RiderState.AtStore)
const isBringing: Test = ({ orderState, riderState }) => orderState === OrderState.Shipped && riderState === RiderState.ToBuyer

/** Whether a rider is on the way, and can be shown on the map. */
export const isOnMap: Test = (order) => order.deliverMethod === DeliverMethod.SameCity && (isComing(order) || isBringing(order))
/** Whether the page's header shows the rider instead of the order's steps. */
export const hasRiderCard: Test = (order) =>
  isOnMap(order) || order.deliverMethod === DeliverMethod.SameCity && order.orderState === OrderState.Shipped && order.isSelfDelivery === 1

const courierTexts: Partial<Record<RiderState, string>> = { [RiderState.ToStore]: '骑手正在前往商家', [RiderState.AtStore]: '骑手已到店，订单即将送出' }

/** Texts about a same-city delivery, from the order and the rider's last known data. */
export const riderCard = (order: SellerOrderDetail, track: RiderTrack) => {
  const { stockState, stockStateValue, riderState = RiderState.None, riderStateValue, riderInfo, deliverName, deliverMobile, pickupTime } = order
  const isSelf = order.isSelfDelivery === 1
  const isPreparing = stockState === StockState.Preparing
  const isOut = isPreparing ? riderState > RiderState.Waiting : riderState < RiderState.Delivered
  const name = track.riderName || (riderInfo ? riderInfo.riderName : deliverName)
  const courier = isSelf ? '商家正在为您配送' : courierTexts[riderState] ?? '骑手正在为您配送'
  return {
    state: [isPreparing && stockStateValue, riderStateValue].filter(Boolean).join('、') || (isSelf ? L('商家自送') : ''),
    courier: isSelf || riderState > RiderState.None && riderState < RiderState.Delivered ? `${L(courier)}，${L('配送员')}：${name || '--'}` : '',
    arrival: pickupTime && !isSelf && isOut ? `${L('预计送达')}${pickupTime}` : '',
    hasRider: isOut,
    name: name || '',
    tag: isSelf ? L('商家自送') : track.logisticName || riderInfo?.logisticName || L('三方配送'),
    phone: String(track.riderPhone || riderInfo?.riderPhone || deliverMobile || ''),
  }
}
