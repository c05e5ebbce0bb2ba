import type { OrderDetail } from '@/api/business'
import type { BarButton } from '@/components/order/BottomBar.vue'
import { isWithoutCode, virtualState } from './sections'

export type BarAction = 'address' | 'cancel' | 'pay' | 'logistics' | 'receive' | 'voucher' | 'invoice' | 'evaluate' | 'remove'

/** The deposit is paid, but the balance can't be paid yet. */
const awaitsBalance = ({ orderType, orderSubState, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) => orderSubState === 102 && (
  orderType === 105 && (ladder?.depositRemainTime ?? 0) > 0
  || orderType === 103 && (presale?.remainEndTime ?? 0) > 0 && !presale?.isStartRemainPay
)

/** Buttons for what the buyer can do on the order's detail page. `isPayAllowed` is false once the time for the payment is up. */
export const barButtons = (order: OrderDetail, isPayAllowed = true): BarButton<BarAction>[] => {
  const { orderState = NaN, deliverMethod, isVirtualGoods, lockState, stockState, isSelfDelivery, evaluateState } = order
  const isPhysical = isVirtualGoods === 1
  const isParcel = isPhysical && deliverMethod === 1
  const isOpen = orderState === 30 && lockState === 0
  const isBrought = deliverMethod === 1 || deliverMethod === 3 && isSelfDelivery === 1
  const canChangeAddress = isParcel && (orderState === 10 || orderState === 20 && lockState === 0 && stockState !== 2)

  const buttons: (BarButton<BarAction> & { isShown: boolean })[] = [
    { action: 'address', text: '修改地址', isShown: canChangeAddress },
    { action: 'cancel', text: '取消订单', isShown: orderState === 10 },
    { action: 'pay', text: '去付款', isPrimary: true, isShown: orderState === 10 && isPayAllowed && !awaitsBalance(order) },
    { action: 'logistics', text: '查看物流', isShown: [30, 31, 40].includes(orderState) && isParcel },
    { action: 'receive', text: '确认收货', isPrimary: true, isShown: isOpen && isBrought },
    { action: 'voucher', text: '提货凭证', isPrimary: true, isShown: isOpen && deliverMethod === 2 && isPhysical },
    { action: 'voucher', text: '去使用', isPrimary: true, isShown: isOpen && deliverMethod === 2 && !isPhysical && virtualState(order).state === 2 && !isWithoutCode(order) },
    { action: 'invoice', text: '申请发票', isShown: orderState === 40 && evaluateState !== 3 },
    { action: 'evaluate', text: '评价', isPrimary: true, isShown: orderState === 40 && evaluateState !== 3 },
    { action: 'remove', text: '删除订单', isShown: orderState === 0 || orderState === 50 },
  ]
  return buttons.filter(({ isShown }) => isShown)
}

/** Whether the buyer loses the deposit by cancelling the order. */
export const losesDeposit = ({ orderType, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) =>
  orderType === 105 ? !ladder?.isRefundDeposit : orderType === 103 && presale?.isAllPay === 0 && Boolean(presale.isStartRemainPay)

/** Whether the balance is due. It is paid through the checkout, anything else at the cashier. */
export const isBalanceDue = ({ orderType, orderSubState, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail) =>
  orderSubState === 102 && (orderType === 105 && ladder?.depositRemainTime === 0 || orderType === 103 && (presale?.remainEndTime ?? 0) > 0)
