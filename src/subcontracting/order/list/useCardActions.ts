import { ref, type Ref } from 'vue'
import { orderDetailLog, type DeliveryRouteEntry, type OrderRow } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import { useOnce } from '@/composables/useOnce'
import { modal, openPage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type CancelReasons from '../components/CancelReasons.vue'
import { receiving, removing } from '../deeds'
import { openBalance } from '../openBalance'
import { isBalanceDue, losesDeposit, type CardAction } from './cardRules'

interface Host {
  /** Opens a page from which the list comes back changed. */
  leaveFor: (open: () => unknown) => void
  refreshAll: () => void
  reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>
}

/** What the buttons of the cards do. */
export const useCardActions = ({ leaveFor, refreshAll, reasons }: Host) => {
  const { run } = useBusy()
  const sending = useOnce()
  const routeList = ref<DeliveryRouteEntry[]>([])
  const isRouteShown = ref(false)

  const showRoute = ({ orderSn }: OrderRow) => run(async () => {
    const { state, data } = await orderDetailLog(orderSn)
    if (state !== 200) return
    routeList.value = Array.isArray(data) ? data : []
    isRouteShown.value = routeList.value.length > 0
    if (!isRouteShown.value) msg(L('没有配送信息'), 'none', 700)
  }, orderSn)

  const receive = ({ orderSn }: OrderRow) => run(async () => {
    if (!await modal({ title: L('提示'), content: L('确认收货?') })) return
    if (!await sending.run(receiving(orderSn))) return
    msg(L('收货成功！'), 'none', 700)
    refreshAll()
  }, orderSn)

  const remove = (order: OrderRow) => run(async () => {
    if (!await modal({ title: L('提示'), content: L('确定删除该订单?') })) return
    const done = await sending.run(removing(order))
    if (!done) return
    msg(done.msg)
    refreshAll()
  }, order.orderSn)

  const pay = (order: OrderRow) => {
    const goods = order.orderProductListVOList?.[0]
    if (isBalanceDue(order) && goods) openBalance(order.orderSn, goods)
    else openPage('/subcontracting/order/pay', { paySn: order.paySn, payMethodType: 'orderList' })
  }

  const changeAddress = ({ orderSn, addressId, receiverAddress, receiverMobile }: OrderRow) =>
    openPage('/pages/address/list', { source: 2, orderSn, addressId, sourceOrderAddress: `${receiverAddress},${receiverMobile}` })

  const actions: Record<CardAction, (order: OrderRow) => unknown> = {
    address: (order) => leaveFor(() => changeAddress(order)),
    logistics: ({ orderSn }) => leaveFor(() => openPage('/standard/logistics/lookLogistics', { orderSn })),
    delivery: showRoute,
    receive,
    // The voucher page refreshes the list itself.
    voucher: ({ orderSn }) => openPage('/extra/nearby/voucher', { orderSn }),
    evaluate: ({ orderSn }) => leaveFor(() => openPage('/subcontracting/order/publishEvaluation', { orderSn })),
    cancel: (order) => reasons.value?.open(order, losesDeposit(order)),
    pay: (order) => leaveFor(() => pay(order)),
    remove,
  }
  const act = (action: CardAction, order: OrderRow) => actions[action](order)

  return { act, routeList, isRouteShown }
}
