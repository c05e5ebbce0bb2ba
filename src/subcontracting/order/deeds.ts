import { cancelOrder, deleteOrder, orderDetail, orderList, OrderState, receiveOrder, type OrderBase, type OrderRow } from '@/api/business'
import type { Id } from '@/api/goods'
import { foundIn, useOnce, type Deed } from '@/composables/useOnce'
import { modal } from '@/shell'
import { L } from '@/utils/base'
import { findRow } from '@/utils/findRow'
import { askAbout } from '@/utils/nameWithSpecs'

export const cancelling = ({ orderSn, parentSn = orderSn }: { orderSn: string, parentSn?: string }, reasonId: Id): Deed => ({
  send: () => cancelOrder({ parentSn, reasonId }),
  find: () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === OrderState.Cancelled, L('取消成功')),
  change: 'orderChanged',
})

const receiving = ({ orderSn }: OrderBase): Deed => ({
  send: () => receiveOrder(orderSn),
  find: () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === OrderState.Completed, L('收货成功！')),
  change: 'orderChanged',
})

/** After a lost response, searches the list for the order's number: a deleted order isn't found any more. */
const removing = ({ orderSn, shopType }: OrderBase): Deed => ({
  send: () => deleteOrder(orderSn),
  find: async () => {
    if (!shopType) return undefined
    const order = await findRow((page) => orderList({ ...page, shopType, time: 0, keyword: orderSn, state: '' }), (row) => row.orderSn === orderSn)
    return !order && { msg: L('删除成功') }
  },
  change: 'orderChanged',
})

/**
 * Actions on an order that its card in the list and its detail page share. They resolve to the server's response, or undefined if not done.
 * The question names the goods of an order in the list: when its rows move up after an action, the next tap may hit another order.
 */
export const useOrderDeeds = () => {
  const { run } = useOnce('')
  const settle = (kind: string, deedOf: (order: OrderBase) => Deed) => async (order: OrderBase & Partial<OrderRow>, question: string) =>
    await modal({ title: L('提示'), content: askAbout(order.orderProductListVOList, L(question)) }) ? run({ ...deedOf(order), row: kind + order.orderSn }) : undefined

  return { receive: settle('receive', receiving), remove: settle('remove', removing) }
}
