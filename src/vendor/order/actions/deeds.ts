import { OrderState, StockState } from '@/api/business'
import { callRider, cancelSellerOrder, deliverOrder, selfDeliver, sellerOrderDetail, stockUp, updatePrice, type SellerOrder } from '@/api/sellerOrder'
import { countedDeed, type Deed } from '@/composables/useOnce'
import { L } from '@/utils/base'
import { isStopped } from './isStopped'

type Test = (order: SellerOrder) => boolean

type Objection = (latest: SellerOrder) => string | undefined
/** An action on an order that must run only once. If the order has changed since the seller saw it, `objection` returns a message, and the request isn't sent. */
const checked = (data: { orderSn: string }, text: string, send: () => ReturnType<typeof updatePrice>, isDone: Test, objection: Objection): Deed => ({
  ...countedDeed({ send, look: () => sellerOrderDetail(data.orderSn), count: (order) => Number(isDone(order)), text: L(text), objection }),
  // `useOnce` treats an action with the same `row` as a repeated attempt. `row` contains all data, because another price or reason is a new action.
  row: JSON.stringify(data),
  change: 'sellerOrderChanged',
})

/** Message when the buyer has asked for a refund that stops the order. */
export const refundIn = (order: SellerOrder) => isStopped(order) ? L('订单状态已变化，请返回核对') : undefined

/** An action that brings the goods closer to the buyer. */
const deed = (orderSn: string, text: string, send: () => ReturnType<typeof updatePrice>, isDone: Test): Deed =>
  ({ ...checked({ orderSn }, text, send, isDone, refundIn), row: text + orderSn })

const hasLeft: Test = ({ orderState }) => orderState === OrderState.Shipped || orderState === OrderState.Completed

export const sendingVirtual = (orderSn: string) => deed(orderSn, '发货成功', () => deliverOrder({ orderSn }), hasLeft)
export const stockingUp = (orderSn: string) => deed(orderSn, '备货完成', () => stockUp(orderSn), (order) => order.stockState === StockState.Ready || hasLeft(order))
export const callingRider = (orderSn: string) => deed(orderSn, '已呼叫骑手', () => callRider(orderSn), ({ riderState }) => Boolean(riderState))

/** Delivery by the store's own staff. After a lost response, the request counts as successful only if the order has this courier's name, because a colleague may have entered another one. */
export const bringing = (data: Parameters<typeof selfDeliver>[0]) =>
  deed(data.orderSn, '操作成功', () => selfDeliver(data), ({ isSelfDelivery, deliverName }) => isSelfDelivery === 1 && deliverName === data.name)

export const cancelling = (data: Parameters<typeof cancelSellerOrder>[0], objection: Objection) =>
  checked(data, '取消成功', () => cancelSellerOrder(data), ({ orderState }) => orderState === OrderState.Cancelled, objection)

export const repricing = (data: Parameters<typeof updatePrice>[0], objection: Objection) =>
  checked(data, '修改成功', () => updatePrice(data), ({ moneyAmount, expressFee }) =>
    Number(moneyAmount) === Number(data.moneyAmount) && (data.expressFee === undefined || Number(expressFee) === Number(data.expressFee)), objection)
