import type { Mall } from '../mall'
import type { AfterSale, AfterSaleState, Order, OrderLine, ReturnAddress } from '../records'
import { day } from '../time'
import { yuan } from './money'

/** How after-sales go on: what buyers, stores, the platform and time do to them. */

interface Step {
  text: string
  /** What the log says of it. */
  told: string
  /** After so many days it goes on by itself. */
  days?: number
  then?: AfterSaleState
}

const steps: Record<AfterSaleState, Step> = {
  100: { text: '待商家审核', told: '您提交了仅退款申请', days: 3, then: 200 },
  101: { text: '待商家审核', told: '您提交了退货退款申请', days: 3, then: 201 },
  201: { text: '商家已同意退货', told: '商家同意退货，请寄回商品', days: 7, then: 202 },
  102: { text: '待商家收货', told: '您已寄回商品，等待商家收货', days: 7, then: 203 },
  103: { text: '商家拒绝售后', told: '商家拒绝了您的申请' },
  200: { text: '待平台审核', told: '商家同意退款，等待平台审核', days: 2, then: 300 },
  203: { text: '商家已收货，待平台退款', told: '商家已收货，等待平台退款', days: 2, then: 300 },
  202: { text: '售后已关闭', told: '售后申请已关闭' },
  300: { text: '退款成功', told: '平台已退款，款项已退回您的余额' },
}
export const textOf = ({ state }: AfterSale) => steps[state].text
export const toldOf = (state: AfterSaleState) => steps[state].told

const isClosed = ({ state }: AfterSale) => state === 103 || state === 202
export const isOpen = (afterSale: AfterSale) => !isClosed(afterSale) && afterSale.state !== 300

export const lineOf = (mall: Mall, { orderSn, orderProductId }: AfterSale): { order: Order, line: OrderLine } => {
  const order = mall.orders.find((row) => row.orderSn === orderSn)!
  return { order, line: order.lines.find((row) => row.orderProductId === orderProductId)! }
}

const entryOf = (afterSale: AfterSale): OrderLine['afs'] => {
  if (isClosed(afterSale)) return
  const { afsSn, type, state } = afterSale
  const isDone = state === 300
  const entry = { afsSn, stateText: textOf(afterSale) }
  if (type === 2) return { ...entry, button: isDone ? 404 : 403, label: isDone ? '换货完成' : '换货中' }
  return { ...entry, button: isDone ? 402 : state < 102 ? 301 : 401, label: isDone ? '退款成功' : '退款中' }
}

/** An order with a line in dispute waits; one of which all is refunded is closed. */
const settleOrder = (mall: Mall, order: Order) => {
  if (order.state >= 40) return
  const bought = order.lines.filter((row) => !row.isGift)
  order.lockState = bought.some(({ afs }) => afs && afs.button !== 402) ? 1 : 0
  if (bought.every(({ afs }) => afs?.button === 402)) Object.assign(order, { state: 50, endedAt: mall.clock.now(), refuseReason: '全部商品已退款' })
}

/** Brings an after-sale into a state, and tells its line of it. */
export const move = (mall: Mall, afterSale: AfterSale, state: AfterSaleState) => {
  const now = mall.clock.now()
  const { days } = steps[state]
  Object.assign(afterSale, { state, deadline: days && now + days * day })
  afterSale.log.push({ state, time: now })
  const { order, line } = lineOf(mall, afterSale)
  line.afs = entryOf(afterSale)
  if (state === 300) {
    const member = mall.members.find((row) => row.memberId === afterSale.memberId)!
    member.balance = yuan(member.balance + afterSale.amount)
  }
  settleOrder(mall, order)
}

/** The step that follows when nobody objects. */
export const goOn = (mall: Mall, afterSale: AfterSale) => {
  const { then } = steps[afterSale.state]
  if (then) move(mall, afterSale, then)
}

/** The store agrees, to a refund or to have the goods back. */
export const agree = (mall: Mall, afterSale: AfterSale, returnTo?: ReturnAddress) => {
  if (afterSale.courier) afterSale.courier.code = afterSale.afsSn.slice(-4)
  afterSale.returnTo = returnTo
  goOn(mall, afterSale)
}

/** The store refuses, and says why. */
export const turnDown = (mall: Mall, afterSale: AfterSale, storeRemark: string) => {
  afterSale.storeRemark = storeRemark
  move(mall, afterSale, 103)
}

/** All after-sales as they stand now. Read them through this: time moves them on. */
export const currentAfterSales = (mall: Mall): AfterSale[] => {
  for (const afterSale of mall.afterSales) {
    while (!afterSale.waits && afterSale.deadline && afterSale.deadline <= mall.clock.now()) goOn(mall, afterSale)
  }
  return mall.afterSales
}

/** The buyer has sent the goods, or a courier has fetched them. */
export const sendBack = (mall: Mall, afterSale: AfterSale, parcel: Partial<NonNullable<AfterSale['parcel']>> = {}) => {
  afterSale.parcel = { expressCode: 'SF', expressName: '顺丰速运', expressNumber: `SF${afterSale.afsSn.slice(-10)}`, fee: 0, sentAt: mall.clock.now(), ...parcel }
  move(mall, afterSale, 102)
}
