import type { SellerOrder, SellerOrderDetail } from '@/api/sellerOrder'

export type OrderAction =
  | 'agreeReturn' | 'changeOrderPrice' | 'lookLogistics' | 'delivery'
  | 'virturalGoods' | 'selfPickup' | 'callRider' | 'openSelfModal'

export interface OrderButton { action: OrderAction, text: string, isPrimary: boolean }

type Test = (order: SellerOrder) => boolean

const isAmong = (states: number[], state: number | undefined) => states.includes(state ?? 0)

const isUntouched: Test = ({ riderState }) => !isAmong([10, 20, 30, 40, 50], riderState)
const isSentByCarrier: Test = ({ isShowDeliverButton = true, lockState, deliverMethod }) =>
  isShowDeliverButton && lockState === 0 && deliverMethod !== 2 && deliverMethod !== 3
const isBrought: Test = ({ deliverMethod, orderState, riderState = 0 }) => deliverMethod === 3 && orderState === 20 && riderState === 0

const buttons: { action: OrderAction, text: string, isPlain?: Test, isShown: Test }[] = [
  {
    action: 'agreeReturn', text: '取消订单', isPlain: () => true,
    isShown: (order) => isAmong([10, 20], order.orderState) && Boolean(order.isShowCancelButton) && isUntouched(order),
  },
  { action: 'changeOrderPrice', text: '修改价格', isShown: ({ orderState, orderType }) => orderState === 10 && orderType === 1 },
  { action: 'lookLogistics', text: '查看物流', isPlain: ({ orderState }) => orderState === 31, isShown: ({ orderState }) => isAmong([30, 31, 40], orderState) },
  { action: 'delivery', text: '发货', isShown: (order) => isAmong([20, 31], order.orderState) && order.isVirtualGoods === 1 && isSentByCarrier(order) },
  { action: 'virturalGoods', text: '发货', isShown: (order) => order.orderState === 20 && order.isVirtualGoods === 2 && isSentByCarrier(order) },
  {
    action: 'selfPickup', text: '备货完成',
    isShown: ({ stockState, deliverMethod, orderState, shopType, pickup }) =>
      stockState === 1 && isAmong([2, 3], deliverMethod) && orderState === 20 && (shopType === 2 || shopType === 1 && Boolean(pickup)),
  },
  { action: 'callRider', text: '呼叫骑手', isShown: (order) => isBrought(order) && order.shopType === 2 && order.isSelfDelivery === 0 },
  { action: 'openSelfModal', text: '商家自送', isShown: (order) => isBrought(order) && order.stockState !== 1 },
]

/** Whether the detail page offers parcel tracking. Services, and prepared orders for pickup or same-city delivery, have no parcels to track. */
export const hasParcelsToFollow = ({ orderDeliverList, orderState, deliverMethod, shopType, isVirtualGoods, stockState }: SellerOrderDetail) =>
  Boolean(orderDeliverList?.length) && !(orderState === 30 && (shopType === 2 && isVirtualGoods === 2 || deliverMethod !== 1 && Boolean(stockState)))

/** Actions that a seller has for an order now. The order list and the detail page each work out `hasParcels` from their own data. */
export const orderButtons = (order: SellerOrder, hasParcels: boolean): OrderButton[] => buttons
  .filter(({ action, isShown }) => isShown(order) && (action !== 'lookLogistics' || hasParcels))
  .map(({ action, text, isPlain }) => ({ action, text, isPrimary: !isPlain?.(order) }))
