import { DeliverMethod, OrderState, RiderState, StockState } from '@/api/business'
import { GoodsKind, ShopType } from '@/api/goods'
import type { SellerOrder } from '@/api/sellerOrder'
import { L } from '@/utils/base'
import { hasRider } from '@/utils/hasRider'

/** Texts for the state of an order, shared by the order list and the detail page. */

type Test = (order: SellerOrder) => boolean

const isSentOrToSend: Test = ({ orderState }) => orderState === OrderState.ToShip || orderState === OrderState.Shipped

/** Goods that are used in a same-city store. */
export const isService: Test = ({ deliverMethod, shopType, isVirtualGoods }) =>
  deliverMethod === DeliverMethod.Pickup && shopType === ShopType.SameCity && isVirtualGoods === GoodsKind.Virtual

const hasRiderOut: Test = (order) => isSentOrToSend(order) && hasRider(order) && order.riderState !== RiderState.Delivered
const isStockShown: Test = (order) =>
  Boolean(order.stockStateValue) || order.stockState === StockState.Preparing && order.deliverMethod !== DeliverMethod.Express && isSentOrToSend(order)

const storeText = (order: SellerOrder) => {
  const { orderState, orderStateValue, stockStateValue, deliverMethod } = order
  if (orderState === OrderState.Shipped && isService(order)) return orderStateValue
  if (isStockShown(order)) return stockStateValue || L('备货中')
  if (orderState === OrderState.Shipped && deliverMethod === DeliverMethod.Pickup) return L('待提货')
  return hasRiderOut(order) ? '' : orderStateValue
}

/** State of the order in the store, followed by the rider's state. */
export const stateText = (order: SellerOrder) =>
  [storeText(order), order.riderState && order.riderStateValue].filter(Boolean).join('、')

/** Whether a paid order waits for the store. It doesn't while a refund is requested, or if the supplier sends the goods. */
export const awaitsStore: Test = ({ deliverMethod, lockState, isShowDeliverButton = true }) =>
  !lockState && (isShowDeliverButton || deliverMethod === DeliverMethod.Pickup || deliverMethod === DeliverMethod.SameCity)

/** The store's next task for a paid order; empty if there is none. */
export const taskText = (order: SellerOrder) => {
  const { deliverMethod, stockState } = order
  if (!awaitsStore(order)) return ''
  return deliverMethod === DeliverMethod.Pickup || deliverMethod === DeliverMethod.SameCity && stockState === StockState.Preparing ? L('买家已付款，请尽快完成备货') : L('买家已付款，请尽快发货')
}

/** Progress of a shipped order. `fetched` is the text for orders that wait to be picked up. */
export const wayText = ({ isVirtualGoods, deliverMethod, isSelfDelivery, riderStateValue = '' }: SellerOrder, fetched: string) => {
  if (isVirtualGoods === GoodsKind.Virtual) return L('商品已发出，等待买家收货')
  if (deliverMethod === DeliverMethod.Pickup) return fetched
  if (deliverMethod === DeliverMethod.SameCity) return riderStateValue || (isSelfDelivery === 1 ? L('商家自送') : '')
  return L('商品已寄出，等待买家收货')
}
