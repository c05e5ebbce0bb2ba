import { callRider, cancelSellerOrder, deliverOrder, selfDeliver, sellerOrderDetail, stockUp, updatePrice, type SellerOrder } from '@/api/sellerOrder'
import { foundIn, type Deed } from '@/composables/useOnce'
import { L } from '@/utils/base'

/** What a seller does with an order, once: the order itself tells whether it `isDone`. */
const deed = (orderSn: string, text: string, send: Deed['send'], isDone: (order: SellerOrder) => boolean): Deed => ({
  row: text + orderSn,
  send,
  find: () => foundIn(sellerOrderDetail(orderSn), isDone, L(text)),
  change: 'sellerOrderChanged',
})
const hasLeft = ({ orderState }: SellerOrder) => orderState === 30 || orderState === 40

export const sendingVirtual = (orderSn: string) => deed(orderSn, '发货成功', () => deliverOrder({ orderSn }), hasLeft)
export const stockingUp = (orderSn: string) => deed(orderSn, '备货完成', () => stockUp(orderSn), (order) => order.stockState === 2 || hasLeft(order))
export const callingRider = (orderSn: string) => deed(orderSn, '已呼叫骑手', () => callRider(orderSn), ({ riderState }) => Boolean(riderState))

export const bringing = (data: Parameters<typeof selfDeliver>[0]) =>
  deed(data.orderSn, '操作成功', () => selfDeliver(data), ({ isSelfDelivery }) => isSelfDelivery === 1)

export const cancelling = (data: Parameters<typeof cancelSellerOrder>[0]) =>
  deed(data.orderSn, '取消成功', () => cancelSellerOrder(data), ({ orderState }) => orderState === 0)

export const repricing = (data: Parameters<typeof updatePrice>[0]): Deed => {
  const { orderSn, moneyAmount, expressFee } = data
  const change = deed(orderSn, '修改成功', () => updatePrice(data), (order) =>
    Number(order.moneyAmount) === Number(moneyAmount) && (expressFee === undefined || Number(order.expressFee) === Number(expressFee)))
  return {
    ...change,
    // Another price is another deed.
    row: JSON.stringify(data),
    // The same price can be set twice: a refusal means what it says.
    find: async (refusal) => !refusal && change.find(),
  }
}
