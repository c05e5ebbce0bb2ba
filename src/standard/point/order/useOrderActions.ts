import type { Ref } from 'vue'
import { OrderState } from '@/api/business'
import { cancelPointsOrder, deletePointsOrder, pointsOrderDetail, pointsOrderList, receivePointsOrder, type PointsOrder } from '@/api/integral'
import { useBusy } from '@/composables/useBusy'
import { foundIn, useOnce, type Deed } from '@/composables/useOnce'
import { modal, openPage } from '@/shell'
import type CancelReasons from '@/components/order/CancelReasons.vue'
import { L } from '@/utils/base'
import { findRow } from '@/utils/findRow'
import type { PointsAction } from './buttons'

interface Host {
  /** Page that uses the actions. The payment page returns there. */
  payMethodType: 'orderList' | 'orderDetail'
  reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>
  /** Called when the order has been marked as received, or deleted. `text`: the server's message. */
  onDone: (action: 'receive' | 'remove', text: string) => unknown
}

export const cancelling = ({ orderSn }: { orderSn: string }, reasonId: number | string): Deed => ({
  send: () => cancelPointsOrder({ orderSn, reasonId }),
  find: () => foundIn(pointsOrderDetail(orderSn), ({ orderState }) => orderState === OrderState.Cancelled, L('取消成功')),
  change: 'pointsOrderChanged',
})

const receiving = (orderSn: string): Deed => ({
  send: () => receivePointsOrder(orderSn),
  find: () => foundIn(pointsOrderDetail(orderSn), ({ orderState }) => orderState === OrderState.Completed, L('收货成功！')),
  change: 'pointsOrderChanged',
})

const deleting = (orderSn: string): Deed => ({
  send: () => deletePointsOrder(orderSn),
  find: async () => !await findRow((page) => pointsOrderList({ state: '', ...page }), (order) => order.orderSn === orderSn) && { msg: L('删除成功') },
  change: 'pointsOrderChanged',
})

export const useOrderActions = ({ payMethodType, reasons, onDone }: Host) => {
  const { run } = useBusy()
  const sending = useOnce('')

  const settle = (action: 'receive' | 'remove', question: string, deedOf: typeof receiving) => ({ orderSn, orderProductList: [goods] = [] }: PointsOrder) => run(async () => {
    // Names the goods: when the rows of the list move up after an action, the next tap may hit another order.
    if (!await modal({ title: goods?.goodsName || L('提示'), content: L(question) })) return
    const done = await sending.run({ ...deedOf(orderSn), row: action + orderSn })
    if (done) onDone(action, done.msg)
  }, orderSn)

  const actions: Record<PointsAction, (order: PointsOrder) => unknown> = {
    cancel: (order) => reasons.value?.open(order),
    pay: ({ paySn }) => openPage('/standard/point/product/pay', { paySn, payMethodType }),
    logistics: ({ orderSn }) => openPage('/standard/point/order/lookLogistics', { orderSn }),
    receive: settle('receive', '确认收货？', receiving),
    remove: settle('remove', '确定删除该订单?', deleting),
  }
  return (action: PointsAction, order: PointsOrder) => actions[action](order)
}
