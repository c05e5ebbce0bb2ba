import type { Ref } from 'vue'
import { cancelPointsOrder, deletePointsOrder, pointsOrderDetail, receivePointsOrder, type PointsOrder } from '@/api/integral'
import { useBusy } from '@/composables/useBusy'
import { foundIn, type Deed } from '@/composables/useOnce'
import { modal, openPage } from '@/shell'
import type CancelReasons from '@/subcontracting/order/components/CancelReasons.vue'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { PointsAction } from './buttons'

interface Host {
  /** Whose buttons they are: the cashier comes back to it. */
  payMethodType: 'orderList' | 'orderDetail'
  reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>
  /** Received or deleted; the text is the mall's. */
  onDone: (action: 'receive' | 'remove', text: string) => void
}

export const cancelling = ({ orderSn }: { orderSn: string }, reasonId: number | string): Deed => ({
  send: () => cancelPointsOrder({ orderSn, reasonId }),
  find: () => foundIn(pointsOrderDetail(orderSn), ({ orderState }) => Number(orderState) === 0, L('取消成功')),
})

/** What the buttons of a points order do. */
export const useOrderActions = ({ payMethodType, reasons, onDone }: Host) => {
  const { run } = useBusy()

  const settle = (action: 'receive' | 'remove', question: string, send: typeof receivePointsOrder) => ({ orderSn }: PointsOrder) => run(async () => {
    if (!await modal({ title: L('提示'), content: L(question) })) return
    const { state, msg: text } = await send(orderSn)
    if (state === 200) onDone(action, text)
    else msg(text)
  })

  const actions: Record<PointsAction, (order: PointsOrder) => unknown> = {
    cancel: (order) => reasons.value?.open(order),
    pay: ({ paySn }) => openPage('/standard/point/product/pay', { paySn, payMethodType }),
    logistics: ({ orderSn }) => openPage('/standard/point/order/lookLogistics', { orderSn }),
    receive: settle('receive', '确认收货？', receivePointsOrder),
    remove: settle('remove', '确定删除该订单?', deletePointsOrder),
  }
  return (action: PointsAction, order: PointsOrder) => actions[action](order)
}
