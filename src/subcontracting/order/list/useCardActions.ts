import { ref, type Ref } from 'vue'
import { orderDetailLog, type OrderRow } from '@/api/business'
import type CancelReasons from '@/components/order/CancelReasons.vue'
import { useAnswer } from '@/composables/useAnswer'
import { openPage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useOrderDeeds } from '../deeds'
import { openBalance } from '../openBalance'
import { owesBalance, type CardAction } from './cardRules'

export const useCardActions = (reasons: Readonly<Ref<InstanceType<typeof CancelReasons> | null>>) => {
  const deeds = useOrderDeeds()
  const isRouteShown = ref(false)
  const { data: routeList, load: showRoute } = useAnswer(orderDetailLog, {
    onData: ({ length }) => {
      isRouteShown.value = length > 0
      if (!length) msg(L('没有配送信息'), 'none', 700)
    },
  })

  const receive = async (order: OrderRow) => {
    if (await deeds.receive(order, '确认收货?')) msg(L('收货成功！'), 'none', 700)
  }

  const remove = async (order: OrderRow) => {
    const done = await deeds.remove(order, '确定删除该订单?')
    if (done) msg(done.msg)
  }

  const pay = (order: OrderRow) => {
    const goods = order.orderProductListVOList?.[0]
    if (owesBalance(order) && goods) openBalance(order, goods)
    else openPage('/subcontracting/order/pay', { paySn: order.paySn, payMethodType: 'orderList', shopType: order.shopType })
  }

  const actions: Record<CardAction, (order: OrderRow) => unknown> = {
    address: ({ orderSn, addressId, receiverAddress, receiverMobile }) =>
      openPage('/pages/address/list', { source: 2, orderSn, addressId, sourceOrderAddress: `${receiverAddress},${receiverMobile}` }),
    logistics: ({ orderSn }) => openPage('/standard/logistics/lookLogistics', { orderSn }),
    delivery: ({ orderSn }) => showRoute(orderSn),
    receive,
    voucher: ({ orderSn }) => openPage('/extra/nearby/voucher', { orderSn }),
    evaluate: ({ orderSn }) => openPage('/subcontracting/order/publishEvaluation', { orderSn }),
    cancel: (order) => reasons.value?.open(order, owesBalance(order) && !order.isRefundDeposit),
    pay,
    remove,
  }
  const act = (action: CardAction, order: OrderRow) => actions[action](order)

  return { act, routeList, isRouteShown }
}
