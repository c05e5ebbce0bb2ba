import type { Mall } from '../mall'
import type { GroupBuying, Order, Parcel, RiderState } from '../records'
import { day, hour, minute } from '../time'
import { countBought } from './limits'
import { findProduct, runningActivity } from './prices'

/** How orders go on: what buyers, sellers, riders and time do to them. */

const isVirtual = (mall: Mall, { lines: [{ productId }] }: Order) => Boolean(findProduct(mall, productId)?.goods.isVirtual)

const newCode = (orderId: number) => String(610_000_000_000 + orderId * 7_919)

/** Virtual goods can be used from then on. */
const makeUsable = (mall: Mall, order: Order) => {
  const verify = findProduct(mall, order.lines[0].productId)!.goods.verify!
  const now = mall.clock.now()
  const midnight = new Date(now).setHours(24, 0, 0, 0)
  order.validFrom = [now, midnight, now + (verify.effectiveHour ?? 0) * hour][verify.effectiveType - 1]
  const end = { 1: undefined, 2: new Date(order.validFrom).setHours(24, 0, 0, 0) - 1000, 3: order.validFrom + (verify.effectiveDay ?? 0) * day, 4: Date.parse((verify.effectiveEndTime ?? '').replace(' ', 'T')) }
  order.validUntil = end[verify.effectivePeriod]
  // Services are used in the store, the rest has arrived with the payment.
  if (order.deliverMethod === 2) Object.assign(order, { state: 30, sentAt: now, pickupCode: verify.isNeedVerify ? newCode(order.orderId) : undefined })
  else complete(mall, order)
}

export const complete = (mall: Mall, order: Order) => {
  Object.assign(order, { state: 40, doneAt: mall.clock.now() })
  for (const line of order.lines) line.shipped = line.num
}

/** The buyer has shown his code: he has what he came for. Answers the order, if there is one. */
export const verifyCode = (mall: Mall, pickupCode: string) => {
  const order = mall.orders.find((row) => row.state === 30 && row.pickupCode === pickupCode)
  if (order) complete(mall, order)
  return order?.orderSn
}

/** Takes the goods off the shelves, or puts them back with -1. */
export const moveStock = (mall: Mall, order: Order, sign: 1 | -1) => {
  for (const { productId, num } of order.lines) {
    const { goods, product } = findProduct(mall, productId)!
    const activity = runningActivity(mall, goods)
    if (activity && (order.type || activity.promotionType === 104)) activity.sold += sign * num
    product.stock = Math.max(0, product.stock - sign * num)
    countBought(mall, order.memberId, goods.goodsId, sign * num)
  }
}

/** Who buys in a group joins the team that he has chosen, or opens one. */
const joinTeam = (mall: Mall, { lines: [{ goodsId }], memberId, spellTeamId }: Order) => {
  const activity = mall.activities.find((row): row is GroupBuying => row.promotionType === 102 && row.goodsId === goodsId)
  const { memberNickName, memberName, memberAvatar } = mall.members.find((row) => row.memberId === memberId)!
  const person = { memberId, memberName: memberNickName || memberName, memberAvatar }
  const team = activity?.teams.find((row) => row.spellTeamId === spellTeamId)
  if (team) team.members.push(person)
  else activity?.teams.unshift({ spellTeamId: 9100 + activity.teams.length + activity.promotionId * 10, endTime: mall.clock.now() + day, members: [person] })
}

/** The money has come: for the order, or for the deposit of it. */
export const paid = (mall: Mall, order: Order) => {
  if (order.deposit?.stage !== 101) {
    for (const { goodsId, num } of order.lines) mall.goods.find((row) => row.goodsId === goodsId)!.sales += num
    if (order.type === 102) joinTeam(mall, order)
  }
  markPaid(mall, order)
}

/** An order's way after its payment. */
export const markPaid = (mall: Mall, order: Order) => {
  const now = mall.clock.now()
  const { deposit } = order
  if (deposit?.stage === 101) return void Object.assign(deposit, { stage: 102, paidAt: now })
  if (deposit) deposit.stage = 103
  order.paidAt = now
  if (isVirtual(mall, order)) return makeUsable(mall, order)
  const store = mall.stores.find((row) => row.storeId === order.storeId)!
  order.state = store.shopType === 2 ? 15 : 20
  if (order.state === 20 && order.deliverMethod === 2) order.stockState = 1
}

/** A same-city store takes the order and begins to prepare it. */
export const accept = (order: Order) => void Object.assign(order, { state: 20, stockState: 1 })

/** The goods are ready: who fetches them can come, the others wait for the rider. */
export const stockUp = (mall: Mall, order: Order) => {
  order.stockState = 2
  if (order.deliverMethod === 2) Object.assign(order, { state: 30, sentAt: mall.clock.now(), pickupCode: newCode(order.orderId) })
}

const riders = ['赵师傅', '钱师傅', '孙师傅', '李师傅']
export const callRider = (mall: Mall, order: Order) =>
  void (order.rider = { state: 10, times: { 10: mall.clock.now() }, name: riders[order.orderId % 4], phone: `1391234${String(order.orderId).slice(-4).padStart(4, '0')}` })

export const riderTexts: Record<RiderState, string> = { 10: '待骑手接单', 20: '骑手正赶往商家', 30: '骑手已到店', 40: '骑手配送中', 50: '已送达' }
const riderSteps: RiderState[] = [10, 20, 30, 40, 50]
/** How long a rider stays in a state. */
export const riderTime: Record<RiderState, number> = { 10: minute, 20: 4 * minute, 30: 2 * minute, 40: 8 * minute, 50: Infinity }

/** The rider gets one step further. */
export const moveRider = (mall: Mall, order: Order, time = mall.clock.now()) => {
  const { rider } = order
  const next = rider && riderSteps[riderSteps.indexOf(rider.state) + 1]
  if (!rider || !next) return
  rider.state = next
  rider.times[next] = time
  if (next === 40) Object.assign(order, { state: 30, sentAt: time })
  if (next === 50) complete(mall, order)
}

/** The store's own staff brings a same-city order. */
export const selfDeliver = (mall: Mall, order: Order, courier?: Order['courier']) =>
  void Object.assign(order, { state: 30, isSelfDelivery: true, courier, sentAt: mall.clock.now() })

/** What has not left the store yet. */
export const restOf = ({ lines }: Order) =>
  lines.filter((line) => line.num > line.shipped).map(({ orderProductId, num, shipped }) => ({ orderProductId, num: num - shipped }))

/** Sends pieces of an order, by itself all that is left; what stays makes it a partly shipped one. */
export const ship = (mall: Mall, order: Order, express: Partial<Omit<Parcel, 'lines'>> = {}, lines: Parcel['lines'] = restOf(order)) => {
  const now = mall.clock.now()
  const deliverId = order.orderId * 10 + order.parcels.length + 1
  order.parcels.push({
    deliverId, sentAt: now, expressCode: 'SF', expressName: '顺丰速运', expressNumber: `SF${10_000_000_000 + deliverId * 7919}`, ...express,
    lines,
  })
  for (const { orderProductId, num } of lines) order.lines.find((line) => line.orderProductId === orderProductId)!.shipped += num
  order.state = order.lines.every((line) => line.shipped === line.num) ? 30 : 31
  Object.assign(order, { sentAt: now, receiveUntil: now + 10 * day })
}

/** Spends the coupons and points of an order. */
export const spend = (mall: Mall, { couponCodes, integral, memberId, orderSn }: Order) => {
  mall.members.find((row) => row.memberId === memberId)!.integral -= integral
  for (const copy of mall.memberCoupons) if (couponCodes.includes(copy.couponCode)) Object.assign(copy, { usedAt: mall.clock.now(), orderSn })
}

/** The buyer has them again, and the order's open payment is closed. */
export const giveBack = (mall: Mall, order: Order) => {
  mall.members.find((row) => row.memberId === order.memberId)!.integral += order.integral
  for (const copy of mall.memberCoupons) if (order.couponCodes.includes(copy.couponCode)) Object.assign(copy, { usedAt: undefined, orderSn: undefined })
  Object.assign(order, { couponCodes: [], integral: 0 })
  const payment = mall.payments.find((row) => row.paySn === order.paySn)
  if (payment?.state === 2) payment.state = 3
}

/** An unpaid order, or one whose balance is due, is given up. */
export const cancel = (mall: Mall, order: Order, refuseReason: string, refuseRemark?: string) => {
  Object.assign(order, { state: 0, endedAt: mall.clock.now(), refuseReason, refuseRemark })
  moveStock(mall, order, -1)
  giveBack(mall, order)
}

/** What time has done meanwhile. */
const catchUp = (mall: Mall, order: Order) => {
  const now = mall.clock.now()
  const { deposit, rider } = order
  const until = deposit?.stage === 102 ? deposit.balanceUntil : order.payUntil
  if (order.state === 10 && until <= now) cancel(mall, order, deposit?.stage === 102 ? '超时未支付尾款，系统自动取消' : '支付超时，系统自动取消')
  if (order.state === 30 && order.receiveUntil && order.receiveUntil <= now) complete(mall, order)
  while (rider && !rider.waits && rider.times[rider.state]! + riderTime[rider.state] <= now) moveRider(mall, order, rider.times[rider.state]! + riderTime[rider.state])
}

/** All orders as they stand now. Read them through this: time moves them on. */
export const currentOrders = (mall: Mall): Order[] => {
  for (const order of mall.orders) catchUp(mall, order)
  return mall.orders
}
