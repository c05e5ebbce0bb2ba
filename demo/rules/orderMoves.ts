/** Changes of an order's state by buyers, sellers, riders and deadlines. */
import { DeliverMethod, DepositState, OrderState, OrderType, RiderState, StockState } from '@/api/codes/business'
import { EffectivePeriod, PromotionType, ShopType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { GroupBuying, Order, OrderLine, Parcel, RiderStep } from '../records'
import { day, hour, minute } from '../time'
import { tellMember, tellStore } from './notices'
import { buyerOf, cancel } from './orderCosts'
import { findProduct } from './prices'
import { earnCommission, settleCommission } from './promoters'
import { storeOf } from './stores'

const isVirtual = (mall: Mall, { lines: [{ productId }] }: Order) => Boolean(findProduct(mall, productId)?.goods.isVirtual)

const newCode = (orderId: number) => String(610_000_000_000 + orderId * 7_919)

/** Sets the validity period of virtual goods after the payment. */
const makeUsable = (mall: Mall, order: Order) => {
  const verify = findProduct(mall, order.lines[0].productId)!.goods.verify!
  const now = mall.clock.now()
  const midnight = new Date(now).setHours(24, 0, 0, 0)
  order.validFrom = [now, midnight, now + (verify.effectiveHour ?? 0) * hour][verify.effectiveType - 1]
  const end = {
    [EffectivePeriod.Unlimited]: undefined,
    [EffectivePeriod.FirstDay]: new Date(order.validFrom).setHours(24, 0, 0, 0) - 1000,
    [EffectivePeriod.Days]: order.validFrom + (verify.effectiveDay ?? 0) * day,
    [EffectivePeriod.Dates]: Date.parse((verify.effectiveEndTime ?? '').replace(' ', 'T')),
  }
  order.validUntil = end[verify.effectivePeriod]
  // Orders for services are completed when the buyer has used them in the store, other virtual orders right after the payment.
  if (order.deliverMethod === DeliverMethod.Pickup) Object.assign(order, { state: OrderState.Shipped, sentAt: now, pickupCode: verify.isNeedVerify ? newCode(order.orderId) : undefined })
  else complete(mall, order)
}

export const complete = (mall: Mall, order: Order, doneAt = mall.clock.now()) => {
  Object.assign(order, { state: OrderState.Completed, doneAt })
  for (const line of order.lines) line.shipped += leftOf(line)
  settleCommission(mall, order)
}

/** Marks pieces of an order as collected by the buyer: `count` pieces, by default all that are left. `by`: name of the seller who hands them out. */
export const verify = (mall: Mall, order: Order, by: string, count = Infinity) => {
  const texts: string[] = []
  let left = count
  for (const line of order.lines) {
    const num = Math.min(left, leftOf(line))
    if (num <= 0) continue
    line.shipped += num
    left -= num
    texts.push(`${line.goodsName} x${num}`)
  }
  order.verifications = [...order.verifications ?? [], { by, time: mall.clock.now(), text: texts.join('，') }]
  if (!order.lines.some(leftOf)) complete(mall, order)
}

/** Completes the order with this pickup code. Returns its number, or undefined if the code is invalid. */
export const verifyCode = (mall: Mall, pickupCode: string) => {
  const order = mall.orders.find((row) => row.state === OrderState.Shipped && row.pickupCode === pickupCode)
  if (order) verify(mall, order, storeOf(mall, order.storeId).storeName)
  return order?.orderSn
}

export const awaitsTeam = ({ state, teamUntil }: Order) => state === OrderState.ToAccept && teamUntil !== undefined

/**
 * Adds an order to the chosen team, or to a new one if that team is full or expired.
 * The order waits until the team is full; then all orders of the team move on.
 */
const joinTeam = (mall: Mall, order: Order, { teams, size, promotionId }: GroupBuying) => {
  const { memberId, memberNickName, memberName, memberAvatar } = buyerOf(mall, order)
  const now = mall.clock.now()
  let team = teams.find((row) => row.spellTeamId === order.spellTeamId && row.members.length < size && row.endTime > now)
  if (!team) teams.unshift(team = { spellTeamId: 9100 + teams.length + promotionId * 10, endTime: now + day, members: [] })
  team.members.push({ memberId, memberName: memberNickName || memberName, memberAvatar })
  Object.assign(order, { state: OrderState.ToAccept, paidAt: now, spellTeamId: team.spellTeamId, teamUntil: team.endTime })
  if (team.members.length < size) return
  for (const row of mall.orders) if (awaitsTeam(row) && row.spellTeamId === team.spellTeamId) markPaid(mall, row)
}

/** Called when an order or its deposit is paid. Orders that were cancelled in the meantime are ignored. */
export const paid = (mall: Mall, order: Order) => {
  const { orderSn, memberId, type, lines } = order
  if (order.state !== OrderState.ToPay) return
  tellMember(mall, memberId, 'order_payment', '您的订单付款成功。', { type: 'order_news', orderSn })
  if (order.deposit?.stage === DepositState.DepositDue) return markPaid(mall, order)
  for (const { goodsId, num } of lines) mall.goods.find((row) => row.goodsId === goodsId)!.sales += num
  earnCommission(mall, order)
  const group = mall.activities.find((row): row is GroupBuying => type === OrderType.GroupBuying && row.promotionType === PromotionType.GroupBuying && row.goodsId === lines[0].goodsId)
  if (group) joinTeam(mall, order, group)
  else markPaid(mall, order)
}

/** Moves an order to the state that follows the payment. */
export const markPaid = (mall: Mall, order: Order) => {
  const now = mall.clock.now()
  const { deposit } = order
  if (deposit?.stage === DepositState.DepositDue) return void Object.assign(deposit, { stage: DepositState.BalanceDue, paidAt: now })
  if (deposit) deposit.stage = DepositState.Paid
  Object.assign(order, { paidAt: order.paidAt ?? now, teamUntil: undefined })
  tellStore(mall, order.storeId, 'seller_new_order', '您有一笔新订单，请尽快处理。', { orderSn: order.orderSn })
  if (isVirtual(mall, order)) return makeUsable(mall, order)
  const store = storeOf(mall, order.storeId)
  order.state = store.shopType === ShopType.SameCity ? OrderState.ToAccept : OrderState.ToShip
  if (order.state === OrderState.ToShip && order.deliverMethod === DeliverMethod.Pickup) order.stockState = StockState.Preparing
}

/** A same-city store accepts the order and begins to prepare it. */
export const accept = (order: Order) => void Object.assign(order, { state: OrderState.ToShip, stockState: StockState.Preparing })

const tellSent = (mall: Mall, { memberId, orderSn }: Order, text: string) =>
  tellMember(mall, memberId, 'order_deliver', text, { type: 'order_news', orderSn })

/** Marks the goods as ready. Pickup orders get their pickup code, others wait for the rider. */
export const stockUp = (mall: Mall, order: Order) => {
  order.stockState = StockState.Ready
  if (order.deliverMethod !== DeliverMethod.Pickup) return
  Object.assign(order, { state: OrderState.Shipped, sentAt: mall.clock.now(), pickupCode: newCode(order.orderId) })
  tellSent(mall, order, '您的商品已备好，请凭提货码领取。')
}

const riders = ['赵师傅', '钱师傅', '孙师傅', '李师傅']
export const callRider = (mall: Mall, order: Order) =>
  void (order.rider = { state: RiderState.Waiting, times: { [RiderState.Waiting]: mall.clock.now() }, name: riders[order.orderId % 4], phone: `1391234${String(order.orderId).slice(-4).padStart(4, '0')}` })

export const riderTexts: Record<RiderStep, string> = { 10: '待骑手接单', 20: '骑手正赶往商家', 30: '骑手已到店', 40: '骑手配送中', 50: '已送达' }
const riderSteps: RiderStep[] = [10, 20, 30, 40, 50]
/** Duration of each state of a rider. */
export const riderTime: Record<RiderStep, number> = {
  [RiderState.Waiting]: minute,
  [RiderState.ToStore]: 4 * minute,
  [RiderState.AtStore]: 2 * minute,
  [RiderState.ToBuyer]: 8 * minute,
  [RiderState.Delivered]: Infinity,
}

/** Moves the rider on. The order counts as shipped when the rider leaves the store, and as completed on delivery. */
export const moveRider = (mall: Mall, order: Order, time = mall.clock.now()) => {
  const { rider } = order
  const next = rider && riderSteps[riderSteps.indexOf(rider.state) + 1]
  if (!rider || !next) return
  rider.state = next
  rider.times[next] = time
  if (next === 40) {
    Object.assign(order, { state: OrderState.Shipped, sentAt: time })
    tellSent(mall, order, '骑手已取货，正在为您配送。')
  }
  if (next === 50) complete(mall, order, time)
}

/** The store's own staff delivers a same-city order. */
export const selfDeliver = (mall: Mall, order: Order, courier?: Order['courier']) => {
  Object.assign(order, { state: OrderState.Shipped, isSelfDelivery: true, courier, sentAt: mall.clock.now() })
  tellSent(mall, order, '商家正在为您配送。')
}

/** Number of pieces that are still to be shipped or collected. */
export const leftOf = ({ num, shipped, refunded = 0 }: OrderLine) => num - shipped - refunded

/** Lines with pieces that are still to be shipped. */
export const restOf = ({ lines }: Order) => lines.filter(leftOf).map((line) => ({ orderProductId: line.orderProductId, num: leftOf(line) }))

/** Ships pieces of an order, by default all that are left. */
export const ship = (mall: Mall, order: Order, express: Partial<Omit<Parcel, 'lines'>> = {}, lines: Parcel['lines'] = restOf(order)) => {
  const now = mall.clock.now()
  const deliverId = order.orderId * 10 + order.parcels.length + 1
  order.parcels.push({
    deliverId, sentAt: now, expressCode: 'SF', expressName: '顺丰速运', expressNumber: `SF${10_000_000_000 + deliverId * 7919}`, ...express,
    lines,
  })
  for (const { orderProductId, num } of lines) order.lines.find((line) => line.orderProductId === orderProductId)!.shipped += num
  order.state = restOf(order).length ? OrderState.PartlyShipped : OrderState.Shipped
  Object.assign(order, { sentAt: now, receiveUntil: now + 10 * day })
  tellSent(mall, order, '您的订单已经发出，请留意查收。')
}

/** Deadline for the payment of an order, or for the final payment of a deposit order. */
export const dueUntil = ({ deposit, payUntil }: Order) => deposit?.stage === DepositState.BalanceDue ? deposit.balanceUntil : payUntil

/** Updates an order to the current time: cancels it if it wasn't paid in time, marks it as received if it is due, and moves the rider on. */
const catchUp = (mall: Mall, order: Order) => {
  const now = mall.clock.now()
  const { deposit, rider } = order
  if (awaitsTeam(order) && order.teamUntil! <= now) cancel(mall, order, '未能成团，款项已退回您的余额')
  if (order.state === OrderState.ToPay && dueUntil(order) <= now) cancel(mall, order, deposit?.stage === DepositState.BalanceDue ? '超时未支付尾款，系统自动取消' : '支付超时，系统自动取消')
  if (order.state === OrderState.Shipped && order.receiveUntil && order.receiveUntil <= now) complete(mall, order, order.receiveUntil)
  while (rider && !rider.waits && rider.times[rider.state]! + riderTime[rider.state] <= now) moveRider(mall, order, rider.times[rider.state]! + riderTime[rider.state])
}

/** Returns all orders with their states updated to the current time. Always use this function to read them. */
export const currentOrders = (mall: Mall): Order[] => {
  for (const order of mall.orders) catchUp(mall, order)
  return mall.orders
}
