import { DeliverMethod } from '../../src/api/codes/business'
import type { Mall } from '../mall'
import type { Order } from '../records'
import { basketOf, type OrderRequest } from '../rules/basket'
import { cartPrice } from '../rules/cart'
import { newOrders, payTime } from '../rules/newOrders'
import { cancel, moveStock } from '../rules/orderCosts'
import { accept, callRider, complete, markPaid, moveRider, paid, restOf, selfDeliver, ship, stockUp, verify } from '../rules/orderMoves'
import { openPayment } from '../rules/payments'
import { quoteOf } from '../rules/quote'
import { storeOf } from '../rules/stores'
import { day, dayText, hour } from '../time'
import { backThen } from './moving'
import { olderOrders, seededOrders, seededSn, type SeededOrder } from './orders'
import { specialGoods } from './specialGoods'

type Step = keyof NonNullable<SeededOrder['then']>

const steps: Record<Step, (mall: Mall, order: Order) => void> = {
  pay: markPaid,
  accept: (_, order) => accept(order),
  stockUp,
  callRider,
  moveRider,
  ship,
  shipOne: (mall, order) => ship(mall, order, {}, restOf(order).slice(0, 1)),
  bring: (mall, order) => ship(mall, order, { expressCode: undefined, expressName: '店员小周', expressNumber: '13900001234' }),
  selfDeliver: (mall, order) => selfDeliver(mall, order),
  complete: (mall, order) => order.deliverMethod === DeliverMethod.Pickup ? verify(mall, order, storeOf(mall, order.storeId).storeName) : complete(mall, order),
  cancel: (mall, order) => cancel(mall, order, '不想买了'),
}

/** Turns a text like 'plain*2' into a product and its number of pieces. */
const bought = (mall: Mall, text: SeededOrder['goods'][number]) => {
  const [name, num = '1'] = String(text).split('*')
  const goodsId = Number(name) || specialGoods[name as keyof typeof specialGoods].goodsId
  return { product: mall.goods.find((row) => row.goodsId === goodsId)!.products[0], num: Number(num) }
}

/** Builds the request that the checkout would send. */
const requestOf = (mall: Mall, { goods, ago, deliverMethod, pointId, bookedFrom, integral }: SeededOrder, memberId: number): OrderRequest => {
  const items = goods.map((text) => bought(mall, text))
  const storeIds = [...new Set(items.map(({ product }) => mall.goods.find((row) => row.products.includes(product))!.storeId))]
  const [hourFrom] = (bookedFrom ?? '').split(':').map(Number)
  const booked = bookedFrom && { day: dayText(mall.clock.now() - ago * hour + day).slice(5), startTime: bookedFrom, endTime: `${hourFrom + 1}:00` }
  const common = {
    addressId: mall.addresses.find((row) => row.memberId === memberId)?.addressId, integral, source: 2, reserveInfoList: ['13800000001', '330105199506180021', '2', 'linxiao', 'linxiao@lumenda.example'].map((reserveValue, index) => ({ reserveName: '', reserveNameId: index + 1, reserveValue })),
    storeInfoList: storeIds.map((storeId) => ({ storeId, deliverMethod, pointId, ...booked })),
  }
  if (items.length === 1) return { ...common, productId: items[0].product.productId, number: items[0].num, isAloneBuy: false }
  mall.cartLines = items.map(({ product, num }, index) =>
    ({ cartId: index + 1, memberId, productId: product.productId, buyNum: num, isChecked: true, addedAt: 0, shownPrice: cartPrice(mall, product) }))
  return { ...common, isCart: true, cartScene: storeIds[0] > 790_000 ? 'o2o' : 'normal' }
}

/** Corrects the total of two kinds of orders. Supplement orders are free: the store sends them as a replacement or a gift. Fully paid deposit orders cost the deposit plus the final payment. */
const settleSums = ({ supplement, deposit, lines, sums }: Order) => {
  if (supplement) {
    Object.assign(sums, { fullDiscount: sums.goodsAmount, originalFee: 0, total: 0 })
    for (const line of lines) line.paid = 0
  }
  if (deposit?.stage === 103) {
    const fullDiscount = deposit.worth - deposit.amount
    Object.assign(sums, { fullDiscount, total: sums.goodsAmount - fullDiscount })
    lines[0].paid = sums.total
  }
}

/** Places an order and runs its later steps. `orderSn`, `parentSn` and `paySn` are derived from `index`. */
export const place = (mall: Mall, row: SeededOrder, index: number): Order[] => {
  const { ago, then = {}, balance, keepsDeposit, set = {}, memberId = 1 } = row
  const now = mall.clock.now()
  const createdAt = now - ago * hour
  const member = mall.members.find((person) => person.memberId === memberId)!
  const { cartLines } = mall
  const request = requestOf(mall, row, memberId)
  const basket = basketOf(mall, member, request)
  const quote = quoteOf(mall, member, basket, request)
  const orders = newOrders(mall, member, basket, quote, request)
  // Restores the carts, which `requestOf` has changed.
  mall.cartLines = cartLines

  const paySn = seededSn(9, index)
  const payUntil = createdAt + payTime[basket.type]
  openPayment(mall, member, quote.total, { paySn, payUntil, isFresh: false, liveId: set.liveId, ...then.pay !== undefined && { state: 1, tradeSn: `4200${paySn}`, method: 'wx' } }, () => orders.forEach((order) => paid(mall, order)))

  orders.forEach((order, part) => {
    // Removes points and coupons from the order: the member never spent them, so a cancellation must not return them.
    Object.assign(order, { orderSn: seededSn(1, index, part), parentSn: seededSn(2, index), paySn, createdAt, payUntil, integral: 0, couponCodes: [] })
    moveStock(mall, order, 1)
    if (order.deposit && balance) Object.assign(order.deposit, { balanceFrom: now + balance[0] * hour, balanceUntil: now + balance[1] * hour })
    if (order.deposit && keepsDeposit) order.deposit.isRefundable = false
    const past = Object.entries(then).flatMap(([name, hours]) => [hours].flat().map((hours) => ({ run: steps[name as Step], at: createdAt + hours * hour })))
    for (const { run, at } of past.sort((a, b) => a.at - b.at)) run(backThen(mall, at), order)
    Object.assign(order, set)
    settleSums(order)
    if (order.rider) order.rider.waits = true
  })
  return orders
}

/** Places all seeded orders by the same rules as real ones. The newest comes first. */
export const placeOrders = (mall: Mall) => {
  Object.assign(mall, { orders: [], cartLines: [] })
  for (const [index, row] of [...Object.values(seededOrders), ...olderOrders].entries()) mall.orders.push(...place(mall, row, index))
  mall.orders.sort((a, b) => b.createdAt - a.createdAt)
}
