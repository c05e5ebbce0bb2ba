import type { SellerOrder } from '@/api/sellerOrder'
import { L } from '@/utils/base'

/** Texts for the state of an order, shared by the order list and the detail page. */

type Test = (order: SellerOrder) => boolean

const isSentOrToSend: Test = ({ orderState }) => orderState === 20 || orderState === 30

/** Goods that are used in a same-city store. */
export const isService: Test = ({ deliverMethod, shopType, isVirtualGoods }) => deliverMethod === 2 && shopType === 2 && isVirtualGoods === 2

const hasRiderOut: Test = (order) => isSentOrToSend(order) && (order.riderState ?? 0) >= 10 && order.riderState! <= 40
const isStockShown: Test = (order) =>
  Boolean(order.stockStateValue) || order.stockState === 1 && order.deliverMethod !== 1 && isSentOrToSend(order)

const storeText = (order: SellerOrder) => {
  const { orderState, orderStateValue, stockStateValue, deliverMethod } = order
  if (orderState === 30 && isService(order)) return orderStateValue
  if (isStockShown(order)) return stockStateValue || L('备货中')
  if (orderState === 30 && deliverMethod === 2) return L('待提货')
  return hasRiderOut(order) ? '' : orderStateValue
}

/** The store's state of the order, followed by the rider's. */
export const stateText = (order: SellerOrder) =>
  [storeText(order), order.riderState && order.riderStateValue].filter(Boolean).join('、')

/** The store's next task for a paid order. */
export const taskText = ({ deliverMethod, stockState }: SellerOrder) =>
  deliverMethod === 2 || deliverMethod === 3 && stockState === 1 ? L('买家已付款，请尽快完成备货') : L('买家已付款，请尽快发货')

/** Where a sent order is now. `fetched` is the text for orders that wait to be picked up. */
export const wayText = ({ isVirtualGoods, deliverMethod, isSelfDelivery, riderStateValue = '' }: SellerOrder, fetched: string) => {
  if (isVirtualGoods === 2) return L('商品已发出，等待买家收货')
  if (deliverMethod === 2) return fetched
  if (deliverMethod === 3) return riderStateValue || (isSelfDelivery === 1 ? L('商家自送') : '')
  return L('商品已寄出，等待买家收货')
}
