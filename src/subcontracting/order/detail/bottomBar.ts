import { DeliverMethod, DepositState, EffectiveState, EvaluateState, isAmong, OrderState, OrderType, StockState, type OrderDetail } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import type { BarButton } from '@/components/order/BottomBar.vue'
import { isWithoutCode, virtualState } from './sections'

export type BarAction = 'address' | 'cancel' | 'pay' | 'logistics' | 'receive' | 'voucher' | 'invoice' | 'evaluate' | 'remove'

/** The deposit is paid, but the final payment isn't possible yet. */
const awaitsBalance = ({ orderType, orderSubState, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) => orderSubState === DepositState.BalanceDue && (
  orderType === OrderType.LadderGroup && (ladder?.depositRemainTime ?? 0) > 0
  || orderType === OrderType.Presale && (presale?.remainEndTime ?? 0) > 0 && !presale?.isStartRemainPay
)

/** Buttons for what the buyer can do on the order's detail page. `isPayAllowed` is false once the time for the payment is up. */
export const barButtons = (order: OrderDetail, isPayAllowed = true): BarButton<BarAction>[] => {
  const { orderState, deliverMethod, isVirtualGoods, lockState, stockState, isSelfDelivery, evaluateState } = order
  const isPhysical = isVirtualGoods === GoodsKind.Physical
  const isParcel = isPhysical && deliverMethod === DeliverMethod.Express
  const isOpen = orderState === OrderState.Shipped && lockState === 0
  const isBrought = deliverMethod === DeliverMethod.Express || deliverMethod === DeliverMethod.SameCity && isSelfDelivery === 1
  const canChangeAddress = isParcel && (orderState === OrderState.ToPay || orderState === OrderState.ToShip && lockState === 0 && stockState !== StockState.Ready)

  const buttons: (BarButton<BarAction> & { isShown: boolean })[] = [
    { action: 'address', text: '修改地址', isShown: canChangeAddress },
    { action: 'cancel', text: '取消订单', isShown: orderState === OrderState.ToPay },
    { action: 'pay', text: '去付款', isPrimary: true, isShown: orderState === OrderState.ToPay && isPayAllowed && !awaitsBalance(order) },
    { action: 'logistics', text: '查看物流', isShown: isAmong(orderState, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed) && isParcel },
    { action: 'receive', text: '确认收货', isPrimary: true, isShown: isOpen && isBrought },
    { action: 'voucher', text: '提货凭证', isPrimary: true, isShown: isOpen && deliverMethod === DeliverMethod.Pickup && isPhysical },
    { action: 'voucher', text: '去使用', isPrimary: true, isShown: isOpen && deliverMethod === DeliverMethod.Pickup && !isPhysical && virtualState(order).state === EffectiveState.Valid && !isWithoutCode(order) },
    { action: 'invoice', text: '申请发票', isShown: orderState === OrderState.Completed },
    { action: 'evaluate', text: '评价', isPrimary: true, isShown: orderState === OrderState.Completed && evaluateState !== EvaluateState.Evaluated },
    { action: 'remove', text: '删除订单', isShown: orderState === OrderState.Cancelled || orderState === OrderState.Closed },
  ]
  return buttons.filter(({ isShown }) => isShown)
}

/** Whether the buyer loses the deposit by cancelling the order. */
export const losesDeposit = ({ orderType, orderSubState, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) => orderSubState !== DepositState.DepositDue && (
  orderType === OrderType.LadderGroup && !ladder?.isRefundDeposit
  || orderType === OrderType.Presale && presale?.isAllPay === 0 && (Boolean(presale.isStartRemainPay) || presale.isRefundDeposit === false)
)

/** Whether the final payment of a deposit order is due. It begins on the order confirmation page, all other payments on the payment page. */
export const isBalanceDue = ({ orderType, orderSubState, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) =>
  orderSubState === DepositState.BalanceDue && (orderType === OrderType.LadderGroup && ladder?.depositRemainTime === 0 || orderType === OrderType.Presale && (presale?.remainEndTime ?? 0) > 0)
