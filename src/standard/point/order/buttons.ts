import { OrderState } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import type { PointsOrder } from '@/api/integral'
import type { BarButton } from '@/components/order/BottomBar.vue'

export type PointsAction = 'cancel' | 'pay' | 'logistics' | 'receive' | 'remove'

const cancel = { action: 'cancel', text: '取消订单' } as const
const pay = { action: 'pay', text: '立即支付', isPrimary: true } as const
const logistics = { action: 'logistics', text: '查看物流' } as const
const receive = { action: 'receive', text: '确认收货', isPrimary: true } as const
const remove = { action: 'remove', text: '删除订单' } as const

/** Buttons for a points order. Only physical goods have a delivery to track. */
export const buttonsOf = ({ orderState, isVirtualGoods }: Pick<PointsOrder, 'orderState' | 'isVirtualGoods'>): BarButton<PointsAction>[] => {
  const tracking = isVirtualGoods === GoodsKind.Physical ? [logistics] : []
  switch (orderState) {
    case OrderState.Cancelled: return [remove]
    case OrderState.ToPay: return [cancel, pay]
    case OrderState.Shipped: return [...tracking, receive]
    case OrderState.Completed: return [...tracking, remove]
    default: return []
  }
}
