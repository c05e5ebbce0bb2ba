import { DeliverMethod, OrderState, OrderType, StockState } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { GoodsKind, ShopType } from '@/api/goods'
import type { SellerOrder, SellerOrderDetail } from '@/api/sellerOrder'
import { hasRider } from '@/utils/hasRider'
import { isStopped } from './isStopped'

export type OrderAction =
  | 'agreeReturn' | 'changeOrderPrice' | 'lookLogistics' | 'delivery'
  | 'virturalGoods' | 'selfPickup' | 'callRider' | 'openSelfModal'

export interface OrderButton { action: OrderAction, text: string, isPrimary: boolean }

type Test = (order: SellerOrder) => boolean

const isSentByCarrier: Test = ({ isShowDeliverButton = true, lockState, deliverMethod }) =>
  isShowDeliverButton && lockState === 0 && !isAmong(deliverMethod, DeliverMethod.Pickup, DeliverMethod.SameCity)
const isBrought: Test = (order) =>
  order.deliverMethod === DeliverMethod.SameCity && order.orderState === OrderState.ToShip && !order.riderState && !isStopped(order)

const buttons: { action: OrderAction, text: string, isPlain?: Test, isShown: Test }[] = [
  {
    action: 'agreeReturn', text: '取消订单', isPlain: () => true,
    isShown: (order) => isAmong(order.orderState, OrderState.ToPay, OrderState.ToShip) && Boolean(order.isShowCancelButton) && !hasRider(order),
  },
  { action: 'changeOrderPrice', text: '修改价格', isShown: ({ orderState, orderType }) => orderState === OrderState.ToPay && orderType === OrderType.Ordinary },
  {
    action: 'lookLogistics', text: '查看物流', isPlain: ({ orderState }) => orderState === OrderState.PartlyShipped,
    isShown: ({ orderState }) => isAmong(orderState, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed),
  },
  {
    action: 'delivery', text: '发货',
    isShown: (order) => isAmong(order.orderState, OrderState.ToShip, OrderState.PartlyShipped) && order.isVirtualGoods === GoodsKind.Physical && isSentByCarrier(order),
  },
  {
    action: 'virturalGoods', text: '发货',
    isShown: (order) => order.orderState === OrderState.ToShip && order.isVirtualGoods === GoodsKind.Virtual && isSentByCarrier(order),
  },
  {
    action: 'selfPickup', text: '备货完成',
    // The buyer of a prepared pickup order gets its code, and could fetch the goods although a refund is requested.
    isShown: (order) => order.stockState === StockState.Preparing && isAmong(order.deliverMethod, DeliverMethod.Pickup, DeliverMethod.SameCity)
      && order.orderState === OrderState.ToShip && !isStopped(order)
      && (order.shopType === ShopType.SameCity || order.shopType === ShopType.Ordinary && Boolean(order.pickup)),
  },
  { action: 'callRider', text: '呼叫骑手', isShown: (order) => isBrought(order) && order.shopType === ShopType.SameCity && order.isSelfDelivery === 0 },
  { action: 'openSelfModal', text: '商家自送', isShown: (order) => isBrought(order) && order.stockState !== StockState.Preparing },
]

/** Whether the detail page offers parcel tracking. Services, and prepared orders for pickup or same-city delivery, have no parcels to track. */
export const hasParcelsToFollow = ({ orderDeliverList, orderState, deliverMethod, shopType, isVirtualGoods, stockState }: SellerOrderDetail) =>
  Boolean(orderDeliverList?.length) && !(orderState === OrderState.Shipped
    && (shopType === ShopType.SameCity && isVirtualGoods === GoodsKind.Virtual || deliverMethod !== DeliverMethod.Express && Boolean(stockState)))

/** Actions that a seller has for an order now. The order list and the detail page each work out `hasParcels` from their own data. */
export const orderButtons = (order: SellerOrder, hasParcels: boolean): OrderButton[] => buttons
  .filter(({ action, isShown }) => isShown(order) && (action !== 'lookLogistics' || hasParcels))
  .map(({ action, text, isPlain }) => ({ action, text, isPrimary: !isPlain?.(order) }))
