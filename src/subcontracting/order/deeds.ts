import { cancelOrder, orderDetail, receiveOrder, type OrderBase } from '@/api/business'
import { foundIn, type Deed } from '@/composables/useOnce'
import { getCurLanguage as L } from '@/utils/base'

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
