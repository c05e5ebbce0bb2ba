import type { Ref } from 'vue'
import type { OrderDetail } from '@/api/business'
import type CancelReasons from '@/components/order/CancelReasons.vue'
import { openPage, useMove } from '@/shell'
import { back, msg } from '@/utils/common'
import { useOrderDeeds } from '../deeds'
import { openBalance } from '../openBalance'
import { isBalanceDue, losesDeposit, type BarAction } from './bottomBar'

interface Host {
  allData: Readonly<Ref<OrderDetail | undefined>>
  /** Index of the parcel that the page shows. */
  logisticsIndex: Readonly<Ref<number>>
  reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>
}

/** Actions of the buttons on an order's detail page. */
export const useBarActions = ({ allData, logisticsIndex, reasons }: Host) => {
  const deeds = useOrderDeeds()
  const move = useMove()

  const confirmReceipt = async (order: OrderDetail) => {
    const done = await deeds.receive(order, '确认收货？')
    if (!done) return
    msg(done.msg)
    move(() => openPage('/subcontracting/order/tradeSuccess', { orderSn: order.orderSn, sourceType: 'orderDetail' }), 1000)
  }

  const delOrder = async (order: OrderDetail) => {
    const done = await deeds.remove(order, '确定删除该订单?')
    if (!done) return
    msg(done.msg)
    move(back)
  }

  const goPay = (order: OrderDetail) => {
    const [part] = order.childOrdersVOS ?? []
    const goods = part?.orderProductListVOList[0]
    if (isBalanceDue(order) && goods) openBalance({ ...order, storeId: part.storeId }, goods)
    else openPage('/subcontracting/order/pay', { paySn: order.paySn, payMethodType: 'orderDetail', shopType: order.shopType })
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
  return (action: BarAction) => allData.value && actions[action](allData.value)
}
