import { cancelOrder, deleteOrder, orderDetail, orderList, receiveOrder, type OrderBase } from '@/api/business'
import { foundIn, type Deed } from '@/composables/useOnce'
import { getCurLanguage as L } from '@/utils/base'
import { findRow } from '@/utils/findRow'

export type CancellableOrder = Pick<OrderBase, 'orderSn'> & Partial<Pick<OrderBase, 'parentSn'>>

export const cancelling = ({ orderSn, parentSn = orderSn }: CancellableOrder, reasonId: number | string): Deed => ({
  send: () => cancelOrder({ parentSn, reasonId }),
  find: () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === 0, L('取消成功')),
})

export const receiving = (orderSn: string): Deed => ({
  row: orderSn,
  send: () => receiveOrder(orderSn),
  find: () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === 40, L('收货成功！')),
})

/** The list finds orders by their numbers, but for those that were deleted. */
export const removing = ({ orderSn, shopType }: Pick<OrderBase, 'orderSn' | 'shopType'>): Deed => ({
  row: `remove ${orderSn}`,
  send: () => deleteOrder(orderSn),
  find: async () => {
    if (!shopType) return undefined
    const order = await findRow((page) => orderList({ ...page, shopType, time: 0, keyword: orderSn, state: '' }), (row) => row.orderSn === orderSn)
    return !order && { msg: L('删除成功') }
  },
})
