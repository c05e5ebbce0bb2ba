import type { OrderRow } from '@/api/business'
import { L } from '@/utils/base'
import { localTime, mallNow } from '@/utils/common'

export type CardAction = 'address' | 'logistics' | 'delivery' | 'receive' | 'voucher' | 'evaluate' | 'cancel' | 'pay' | 'remove'

interface CardButton { action: CardAction, text: string, isPrimary?: boolean }

type Test = (order: OrderRow) => boolean

const isExpress: Test = ({ isVirtualGoods, deliverMethod }) => isVirtualGoods === 1 && deliverMethod === 1
const isPickup: Test = ({ deliverMethod }) => deliverMethod === 2
/** Whether the buyer can receive the order. One lock, such as an after-sale in progress, doesn't prevent that; a second one does. */
const isHandedOver: Test = ({ orderState, lockState }) => orderState === 30 && (lockState === 0 || lockState === 1)

/** The deposit is paid, the balance isn't. The balance is paid through the checkout, anything else at the cashier. */
export const owesBalance: Test = ({ orderType, orderSubState }) => (orderType === 103 || orderType === 105) && orderSubState === 102

const buttons: (CardButton & { isShown: Test })[] = [
  {
    action: 'address', text: '修改地址',
    isShown: (order) => order.lockState === 0 && isExpress(order) && (order.orderState === 10 || order.orderState === 20 && order.stockState !== 2),
  },
  { action: 'logistics', text: '查看物流', isShown: (order) => [30, 31, 40].includes(order.orderState!) && isExpress(order) },
  { action: 'delivery', text: '配送状态', isShown: ({ riderState }) => [10, 20, 30, 40, 50].includes(riderState!) },
  { action: 'receive', text: '确认收货', isPrimary: true, isShown: (order) => isHandedOver(order) && isExpress(order) },
  { action: 'voucher', text: '提货凭证', isPrimary: true, isShown: (order) => isHandedOver(order) && isPickup(order) && order.isVirtualGoods === 1 },
  { action: 'voucher', text: '去使用', isPrimary: true, isShown: (order) => isHandedOver(order) && isPickup(order) && order.isVirtualGoods !== 1 && Boolean(order.isCanUse) },
  { action: 'evaluate', text: '评价', isPrimary: true, isShown: ({ orderState, evaluateState }) => orderState === 40 && evaluateState !== 3 },
  { action: 'cancel', text: '取消订单', isShown: ({ orderState }) => orderState === 10 },
  { action: 'pay', text: '立即支付', isPrimary: true, isShown: (order) => order.orderState === 10 && !(owesBalance(order) && order.depositRemainTime! > 0) },
  {
    action: 'remove', text: '删除订单',
    isShown: ({ orderState, evaluateState }) => orderState === 0 || orderState === 50 || orderState === 40 && evaluateState === 3,
  },
]

/** Buttons for what the buyer can do with an order right from the list. */
export const cardButtons = (order: OrderRow): CardButton[] => buttons.filter(({ isShown }) => isShown(order))

/** The order's state, followed by the state of its delivery. */
export const stateText = ({ orderState, orderStateValue, stockStateValue, riderState = 0, riderStateValue }: OrderRow) => {
  const isRiding = (orderState === 20 || orderState === 30) && riderState >= 10 && riderState <= 40
  return [stockStateValue || !isRiding && orderStateValue, riderState && riderStateValue].filter(Boolean).join('、')
}

/** Delivery method; empty for virtual goods. */
export const deliveryKind = ({ isVirtualGoods, deliverMethod, shopType }: OrderRow) => {
  if (isVirtualGoods !== 1) return ''
  return deliverMethod === 2 ? '到店自提' : { 1: '快递邮寄', 2: '小时达' }[shopType!] ?? ''
}

/** How long an unpaid order stays open: "01小时30分钟". */
export const timeLeft = ({ remainTime = 0, cancelTime }: OrderRow, now = mallNow()) => {
  const left = remainTime > 0 ? remainTime * 1000 : Number(localTime(cancelTime) ?? now) - now
  const minutes = Math.floor(Math.max(0, left) / 60_000)
  const two = (number: number) => String(number).padStart(2, '0')
  return `${two(Math.floor(minutes / 60))}${L('小时')}${two(minutes % 60)}${L('分钟')}`
}

const saleLabels: Record<number, string> = { 102: '拼团', 103: '预售', 104: '秒杀', 105: '阶梯团' }

export const saleLabel = ({ orderType }: OrderRow) => saleLabels[orderType!]
