import { beforeEach, expect, test } from 'vitest'
import { answerOf, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { createMall } from './createMall'
import { known } from './seed/known'

const mall = createMall()
beforeEach(() => mall.reset())

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))

/** Calls an endpoint as the seller with this member id. */
const ask = async (account: number, call: string, data: Record<string, string>) => {
  const member = mall.members.find(({ memberId }) => memberId === account)!
  const seller = { ...mall.vendors.find(({ memberId }) => memberId === account)!, member }
  const context = { mall, data, now: mall.clock.now(), seller } as unknown as Context
  return JSON.parse(String((await answerOf(endpoints[call.replace(' ', ' v3/business/seller/')]!, context)).body)) as { state: number, msg: string, data: { list: { orderSn: string }[] } }
}

const orderSn = known.sellerOrders.toShip
const afsSn = known.sellerAfterSales.refundToHandle
const [owner, grocer, afterSalesOnly, nothing] = [11, 12, 15, 14]

test.each<[number, string, Record<string, string>]>([
  [grocer, 'GET orderInfo/detail', { orderSn }],
  [grocer, 'POST orderInfo/cancel', { orderSn, reasonId: '10800' }],
  [grocer, 'POST after/sale/audit', { afsSn, isPass: 'true' }],
  [afterSalesOnly, 'GET orderInfo/list', {}],
  [afterSalesOnly, 'POST orderInfo/deliver', { orderSn }],
  [nothing, 'GET after/sale/list', { returnType: '1' }],
  [nothing, 'POST orderInfo/updatePrice', { orderSn: known.sellerOrders.toPay, moneyAmount: '1' }],
])('refuses the seller account %i the request %s', async (account, call, data) => {
  expect((await ask(account, call, data)).state).toBe(255)
})

test('refuses to ship more than was bought, or an order with an open after-sales request', async () => {
  const order = mall.orders.find((row) => row.orderSn === orderSn)!
  const send = (num: number, sn = orderSn) => ask(owner, 'POST orderInfo/deliver', { orderSn: sn, orderProductInfo: `${order.lines[0]!.orderProductId}-${num}`, deliverType: '3', expressId: '1' })
  expect((await send(3)).msg).toBe('发货数量有误')
  expect((await send(1, known.sellerOrders.toShipLocked)).msg).toContain('售后')
  await send(1)
  expect(order).toMatchObject({ state: 31, parcels: [{ isWaybill: true, lines: [{ num: 1 }] }] })
  await send(1)
  expect((await send(1)).msg).toBe('该订单不在待发货状态')
})

test('restores the buyer\'s balance and the stock when a seller cancels an order', async () => {
  const buyer = mall.members.find(({ memberId }) => memberId === 3)!
  const { sums: { total }, lines: [{ productId, num }] } = mall.orders.find((row) => row.orderSn === orderSn)!
  const stock = () => mall.goods.flatMap(({ products }) => products).find((row) => row.productId === productId)!.stock
  const before = { balance: buyer.balance, stock: stock() }
  await ask(owner, 'POST orderInfo/cancel', { orderSn, reasonId: '10800' })
  expect([buyer.balance, stock()]).toEqual([before.balance + total, before.stock + num])
})
