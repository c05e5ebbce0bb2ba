import { DeliverMethod, DepositState, EvaluateState, isAmong, OrderState, OrderType, RiderState, StockState, type OrderRow } from '@/api/business'
import { GoodsKind, ShopType } from '@/api/goods'
import { L } from '@/utils/base'
import { localTime, mallNow } from '@/utils/common'
import { hasRider } from '@/utils/hasRider'

export type CardAction = 'address' | 'logistics' | 'delivery' | 'receive' | 'voucher' | 'evaluate' | 'cancel' | 'pay' | 'remove'

interface CardButton { action: CardAction, text: string, isPrimary?: boolean }

type Test = (order: OrderRow) => boolean

const isPhysical: Test = ({ isVirtualGoods }) => isVirtualGoods === GoodsKind.Physical
const isExpress: Test = (order) => isPhysical(order) && order.deliverMethod === DeliverMethod.Express
/** Whether the order has been shipped and can be marked as received. `lockState`: 0 not locked, 1 locked, for example by a refund request in progress. Both are allowed. */
const isHandedOver: Test = ({ orderState, lockState }) => orderState === OrderState.Shipped && (lockState === 0 || lockState === 1)
const isToPickUp: Test = (order) => isHandedOver(order) && order.deliverMethod === DeliverMethod.Pickup

/** Whether the deposit is paid, but the final payment isn't. The final payment begins on the order confirmation page, all other payments on the payment page. */
export const owesBalance: Test = ({ orderType, orderSubState }) =>
  isAmong(orderType, OrderType.Presale, OrderType.LadderGroup) && orderSubState === DepositState.BalanceDue

const buttons: (CardButton & { isShown: Test })[] = [
  {
    action: 'address', text: '修改地址',
    isShown: (order) => order.lockState === 0 && isExpress(order) && (order.orderState === OrderState.ToPay || order.orderState === OrderState.ToShip && order.stockState !== StockState.Ready),
  },
  { action: 'logistics', text: '查看物流', isShown: (order) => isAmong(order.orderState, OrderState.Shipped, OrderState.PartlyShipped, OrderState.Completed) && isExpress(order) },
  { action: 'delivery', text: '配送状态', isShown: hasRider },
  { action: 'receive', text: '确认收货', isPrimary: true, isShown: (order) => isHandedOver(order) && isExpress(order) },
  { action: 'voucher', text: '提货凭证', isPrimary: true, isShown: (order) => isToPickUp(order) && isPhysical(order) },
  { action: 'voucher', text: '去使用', isPrimary: true, isShown: (order) => isToPickUp(order) && !isPhysical(order) && Boolean(order.isCanUse) },
  { action: 'evaluate', text: '评价', isPrimary: true, isShown: ({ orderState, evaluateState }) => orderState === OrderState.Completed && evaluateState !== EvaluateState.Evaluated },
  { action: 'cancel', text: '取消订单', isShown: ({ orderState }) => orderState === OrderState.ToPay },
  { action: 'pay', text: '立即支付', isPrimary: true, isShown: (order) => order.orderState === OrderState.ToPay && !(owesBalance(order) && order.depositRemainTime! > 0) },
  {
    action: 'remove', text: '删除订单',
    isShown: ({ orderState, evaluateState }) => isAmong(orderState, OrderState.Cancelled, OrderState.Closed) || orderState === OrderState.Completed && evaluateState === EvaluateState.Evaluated,
  },
]

/** Buttons for what the buyer can do with an order right from the list. */
export const cardButtons = (order: OrderRow): CardButton[] => buttons.filter(({ isShown }) => isShown(order))

/** The order's state, followed by the state of its delivery. */
export const stateText = ({ orderState, orderStateValue, stockStateValue, riderState = 0, riderStateValue }: OrderRow) => {
  const isRiding = (orderState === OrderState.ToShip || orderState === OrderState.Shipped) && riderState >= RiderState.Waiting && riderState <= RiderState.ToBuyer
  return [stockStateValue || !isRiding && orderStateValue, riderState && riderStateValue].filter(Boolean).join('、')
}

/** Delivery method; empty for virtual goods. */
export const deliveryKind = (order: OrderRow) => {
  if (!isPhysical(order)) return ''
  return order.deliverMethod === DeliverMethod.Pickup ? '到店自提' : { [ShopType.Ordinary]: '快递邮寄', [ShopType.SameCity]: '小时达' }[order.shopType!] ?? ''
}

/** How long an unpaid order stays open: "01小时30分钟". */
export const timeLeft = ({ remainTime = 0, cancelTime }: OrderRow, now = mallNow()) => {
  const left = remainTime > 0 ? remainTime * 1000 : Number(localTime(cancelTime) ?? now) - now
  const minutes = Math.floor(Math.max(0, left) / 60_000)
  const two = (number: number) => String(number).padStart(2, '0')
  return `${two(Math.floor(minutes / 60))}${L('小时')}${two(minutes % 60)}${L('分钟')}`
}

const saleLabels: Partial<Record<OrderType, string>> =
  { [OrderType.GroupBuying]: '拼团', [OrderType.Presale]: '预售', [OrderType.Seckill]: '秒杀', [OrderType.LadderGroup]: '阶梯团' }

export const saleLabel = ({ orderType }: OrderRow) => saleLabels[orderType!]
