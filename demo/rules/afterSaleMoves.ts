/** States of refunds, returns and exchanges (after-sales), and the steps from one state to the next. */
import { AfsType, AfterSaleState } from '@/api/codes/afterSale'
import { OrderState } from '@/api/codes/business'
import type { Mall } from '../mall'
import type { AfterSale, Order, OrderLine, ReturnAddress } from '../records'
import { day } from '../time'
import { tellMember, tellStore } from './notices'
import { payBack } from './orderCosts'
import { complete, leftOf } from './orderMoves'
import { settleCommission } from './promoters'

interface Step {
  text: string
  /** Text in the log that the buyer sees. */
  told: string
  /** Days after which the state automatically changes to `then`. */
  days?: number
  then?: AfterSaleState
}

const steps: Record<AfterSaleState, Step> = {
  [AfterSaleState.RefundRequested]: { text: '待商家审核', told: '您提交了仅退款申请', days: 3, then: AfterSaleState.InReview },
  [AfterSaleState.ReturnRequested]: { text: '待商家审核', told: '您提交了退货退款申请', days: 3, then: AfterSaleState.ToSendBack },
  [AfterSaleState.ToSendBack]: { text: '商家已同意退货', told: '商家同意退货，请寄回商品', days: 7, then: AfterSaleState.Closed },
  [AfterSaleState.GoodsSentBack]: { text: '待商家收货', told: '您已寄回商品，等待商家收货', days: 7, then: AfterSaleState.GoodsReceived },
  [AfterSaleState.RefusedByStore]: { text: '商家拒绝售后', told: '商家拒绝了您的申请' },
  [AfterSaleState.InReview]: { text: '待平台审核', told: '商家同意退款，等待平台审核', days: 2, then: AfterSaleState.Refunded },
  [AfterSaleState.GoodsReceived]: { text: '商家已收货，待平台退款', told: '商家已收货，等待平台退款', days: 2, then: AfterSaleState.Refunded },
  [AfterSaleState.Closed]: { text: '售后已关闭', told: '售后申请已关闭' },
  [AfterSaleState.Refunded]: { text: '退款成功', told: '平台已退款，款项已退回您的余额' },
}
/** Steps that differ for exchanges: an exchange is completed when the store has received the old goods. */
const exchangeSteps: Partial<Record<AfterSaleState, Step>> = {
  [AfterSaleState.ReturnRequested]: { ...steps[AfterSaleState.ReturnRequested], told: '您提交了换货申请' },
  [AfterSaleState.GoodsReceived]: { text: '换货完成', told: '商家已收货，并寄出了换货商品' },
}
const stepOf = ({ type, state }: AfterSale, of = state) => type === AfsType.Exchange && exchangeSteps[of] || steps[of]
export const textOf = (afterSale: AfterSale) => stepOf(afterSale).text
export const toldOf = (afterSale: AfterSale, state: AfterSaleState) => stepOf(afterSale, state).told

const isClosed = ({ state }: AfterSale) => state === AfterSaleState.RefusedByStore || state === AfterSaleState.Closed
export const isOpen = (afterSale: AfterSale) => Boolean(stepOf(afterSale).then)

export const lineOf = (mall: Mall, { orderSn, orderProductId }: AfterSale): { order: Order, line: OrderLine } => {
  const order = mall.orders.find((row) => row.orderSn === orderSn)!
  return { order, line: order.lines.find((row) => row.orderProductId === orderProductId)! }
}

const entryOf = (afterSale: AfterSale): OrderLine['afs'] => {
  if (isClosed(afterSale)) return
  const { afsSn, type, state } = afterSale
  const isDone = !isOpen(afterSale)
  const entry = { afsSn, stateText: textOf(afterSale) }
  if (type === AfsType.Exchange) return { ...entry, button: isDone ? 404 : 403, label: isDone ? '换货完成' : '换货中' }
  return { ...entry, button: isDone ? 402 : state < AfterSaleState.GoodsSentBack ? 301 : 401, label: isDone ? '退款成功' : '退款中' }
}

const isRefunded = (mall: Mall, { orderProductId, num }: OrderLine) =>
  mall.afterSales.some((row) => row.orderProductId === orderProductId && row.state === AfterSaleState.Refunded && row.num === num)

/** Updates the order: locked while a refund or return is open, closed if everything is refunded, shipped if nothing is left to ship, completed if no visit is left. */
const settleOrder = (mall: Mall, order: Order) => {
  if (order.state >= OrderState.Completed) return
  const bought = order.lines.filter((row) => !row.isGift)
  order.lockState = bought.some(({ afs }) => afs && afs.button !== 402 && afs.button !== 404) ? 1 : 0
  if (bought.every((line) => isRefunded(mall, line))) Object.assign(order, { state: OrderState.Closed, endedAt: mall.clock.now(), refuseReason: '全部商品已退款' })
  else if (order.state === OrderState.PartlyShipped && !order.lines.some(leftOf)) order.state = OrderState.Shipped
  else if (order.validFrom && !order.lines.some(leftOf)) complete(mall, order)
}

/** Notifies the store of steps taken by the buyer, and the buyer of all other steps. */
const tell = (mall: Mall, { afsSn, memberId, type, state }: AfterSale, { storeId }: Order, { told }: Step) => {
  if (state === AfterSaleState.RefundRequested) tellStore(mall, storeId, 'seller_refund', '买家申请退款，请在三天内处理。', { afsSn })
  else if (state === AfterSaleState.ReturnRequested) tellStore(mall, storeId, 'seller_return', '买家申请退货，请在三天内处理。', { afsSn })
  else if (state === AfterSaleState.GoodsSentBack) tellStore(mall, storeId, 'seller_return', '买家已寄回商品，请注意查收。', { afsSn })
  else if (type === AfsType.RefundOnly) tellMember(mall, memberId, 'refund_news', `${told}。`, { type: 'refund_news' })
  else tellMember(mall, memberId, 'return_news', `${told}。`, { type: 'return_news' })
}

/** Changes the state of a refund or return request, updates its order, and pays the money back at the end. */
export const move = (mall: Mall, afterSale: AfterSale, state: AfterSaleState, now = mall.clock.now()) => {
  const step = stepOf(afterSale, state)
  Object.assign(afterSale, { state, deadline: step.days && now + step.days * day })
  afterSale.log.push({ state, time: now })
  const { order, line } = lineOf(mall, afterSale)
  line.afs = entryOf(afterSale)
  if (state === AfterSaleState.Refunded) {
    payBack(mall, order, afterSale.amount)
    settleCommission(mall, order)
    // Goods that are refunded before shipping need not be shipped any more.
    if (afterSale.type === AfsType.RefundOnly) line.refunded = Math.min(afterSale.num, leftOf(line))
  }
  settleOrder(mall, order)
  tell(mall, afterSale, order, step)
}

/** Moves a refund, return or exchange on to its next state. */
export const goOn = (mall: Mall, afterSale: AfterSale) => {
  const { then } = stepOf(afterSale)
  if (then) move(mall, afterSale, then)
}

/** The store accepts a refund or a return. `returnTo`: address for the returned goods. */
export const agree = (mall: Mall, afterSale: AfterSale, returnTo?: ReturnAddress) => {
  if (afterSale.courier) afterSale.courier.code = afterSale.afsSn.slice(-4)
  afterSale.returnTo = returnTo
  goOn(mall, afterSale)
}

/** The store refuses a refund or a return. `storeRemark`: the reason. */
export const turnDown = (mall: Mall, afterSale: AfterSale, storeRemark: string) => {
  afterSale.storeRemark = storeRemark
  move(mall, afterSale, 103)
}

/** Returns all refund and return requests with their states updated to the current time. Always use this function to read them. */
export const currentAfterSales = (mall: Mall): AfterSale[] => {
  for (const afterSale of mall.afterSales) {
    while (!afterSale.waits && afterSale.deadline && afterSale.deadline <= mall.clock.now()) move(mall, afterSale, stepOf(afterSale).then!, afterSale.deadline)
  }
  return mall.afterSales
}

/** Records that the goods are on their way back to the store. */
export const sendBack = (mall: Mall, afterSale: AfterSale, parcel: Partial<NonNullable<AfterSale['parcel']>> = {}) => {
  afterSale.parcel = { expressCode: 'SF', expressName: '顺丰速运', expressNumber: `SF${afterSale.afsSn.slice(-10)}`, fee: 0, sentAt: mall.clock.now(), ...parcel }
  move(mall, afterSale, 102)
}
