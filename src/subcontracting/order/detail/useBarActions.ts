import type { Ref } from 'vue'
import type { OrderDetail } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import { useOnce } from '@/composables/useOnce'
import { modal, openPage, prePage, useMove } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import type CancelReasons from '../components/CancelReasons.vue'
import { receiving, removing } from '../deeds'
import { openBalance } from '../openBalance'
import { isBalanceDue, losesDeposit, type BarAction } from './bottomBar'

interface Host {
  allData: Readonly<Ref<OrderDetail | undefined>>
  getOrderDetail: () => void
  /** The parcel that the buyer looks at. */
  logisticsIndex: Readonly<Ref<number>>
  reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>
}

/** What the buttons of an order's detail do. */
export const useBarActions = ({ allData, getOrderDetail, logisticsIndex, reasons }: Host) => {
  const { run } = useBusy()
  const sending = useOnce('')
  const move = useMove()

  const goRefresh = (below = prePage<{ loadData: () => void }>()) => {
    getOrderDetail()
    below?.loadData?.()
  }

  const confirmReceipt = ({ orderSn }: OrderDetail) => run(async () => {
    if (!await modal({ title: L('提示'), content: L('确认收货？') })) return
    const below = prePage<{ loadData: () => void }>()
    const done = await sending.run(receiving(orderSn))
    if (!done) return
    msg(done.msg)
    goRefresh(below)
    move(() => openPage('/subcontracting/order/tradeSuccess', { orderSn, sourceType: 'orderDetail' }), 1000)
  })

  /** There is nothing left to read again: only the page below is told. */
  const delOrder = (order: OrderDetail) => run(async () => {
    if (!await modal({ title: L('提示'), content: L('确定删除该订单?') })) return
    const below = prePage<{ loadData: () => void }>()
    const done = await sending.run(removing(order))
    if (!done) return
    msg(done.msg)
    below?.loadData?.()
    move(back)
  })

  const goPay = (order: OrderDetail) => {
    const goods = order.childOrdersVOS?.[0]?.orderProductListVOList[0]
    if (isBalanceDue(order) && goods) openBalance(order.orderSn, goods)
    else openPage('/subcontracting/order/pay', { paySn: order.paySn, payMethodType: 'orderDetail' })
  }

  const editAddress = ({ orderSn, receiverAddress, receiverMobile, receiverAreaInfo }: OrderDetail) => openPage('/pages/address/list', {
    source: 3, orderSn, sourceOrderAddress: [receiverAddress, receiverMobile, receiverAreaInfo].join(),
  })

  const lookLogistics = ({ orderSn, orderDeliver, orderDeliverList }: OrderDetail) =>
    openPage('/standard/logistics/lookLogistics', { orderSn, deliverId: orderDeliver?.deliverId ?? orderDeliverList?.[logisticsIndex.value]?.deliverId })

  const actions: Record<BarAction, (order: OrderDetail) => unknown> = {
    address: editAddress,
    cancel: (order) => reasons.value?.open(order, losesDeposit(order)),
    pay: goPay,
    logistics: lookLogistics,
    receive: confirmReceipt,
    voucher: ({ orderSn }) => openPage('/extra/nearby/voucher', { orderSn }),
    invoice: ({ orderId, orderSn }) => openPage('/subcontracting/invoice/invoiceIssued', { orderId, orderSn }),
    evaluate: ({ orderSn }) => openPage('/subcontracting/order/publishEvaluation', { orderSn }),
    remove: delOrder,
  }
  const act = (action: BarAction) => allData.value && actions[action](allData.value)

  return { act, goRefresh }
}
