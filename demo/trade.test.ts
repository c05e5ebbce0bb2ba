import { beforeEach, describe, expect, it } from 'vitest'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { password } from './areas/accounts'
import { createMall } from './createMall'
import { act } from './director'
import { currentOrders } from './rules/orderMoves'
import { findProduct } from './rules/prices'
import { known } from './seed/known'

const mall = createMall()
beforeEach(() => mall.reset())

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))
const buyer = () => mall.members[0]

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each endpoint returns another type
interface Answer { state: number, msg: string, data: any }

/** Calls an endpoint as member 1. The request contains the fields in both formats, as a form and as JSON. */
const ask = async (call: string, fields: object = {}): Promise<Answer> => {
  const data = Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  const handler = endpoints[call.replace(' ', ' v3/business/front/')] ?? refuse(call)
  const context = { mall, data, json: fields, now: mall.clock.now(), origin: '', visitor: buyer(), member: buyer() } as unknown as Context
  return JSON.parse(String((await answerOf(handler, context)).body)) as Answer
}

const cart = { isCart: true, cartScene: 'normal' }
const product = (name: keyof typeof known.goods) => findProduct(mall, known.goods[name].productId)!.product
const add = (name: keyof typeof known.goods, number = 1) => ask('POST cart/add', { productId: known.goods[name].productId, number })
const submit = async (fields: object = cart) => (await ask('POST orderOperate/submit', { addressId: 1, ...fields })).data.paySn as string
const payPwd = Buffer.from(password).toString('base64')

const pay = (paySn: string) => ask('POST orderPay/doPay', { paySn, payMethod: 'balance', payPwd })

it('takes an order from the cart through payment to receipt', async () => {
  await add('plain', 2)
  expect((await ask('GET cart/cartList', cart)).data).toMatchObject({ totalCheck: 1, totalAmount: 136, checkedAll: true })
  const { data: { checkId } } = await ask('POST orderOperate/check', cart)
  const { data: { totalAmount } } = await ask('POST orderOperate/confirm', { ...cart, addressId: 1, source: 2 })
  const { data: { paySn } } = await ask('POST orderOperate/submit', { ...cart, addressId: 1, checkId })
  expect((await ask('GET cart/cartNum', cart)).data).toBe(0)

  const info = () => ask('GET orderPay/payInfo', { paySn })
  expect((await info()).data.dealState).toBe(1)
  expect((await info()).data).toMatchObject({ dealState: 3, needPay: totalAmount })
  const before = buyer().balance
  expect((await ask('POST orderPay/doPay', { paySn, payMethod: 'balance', payPwd: 'wrong' })).state).toBe(255)
  expect((await ask('POST orderPay/doPay', { paySn, payMethod: 'balance', payPwd })).state).toBe(200)
  expect(buyer().balance).toBeCloseTo(before - totalAmount)
  expect((await ask('GET orderPay/payResultInfo', { paySn })).data.payState).toBe(1)
  expect((await info()).state).toBe(267)
  // A second payment is refused.
  expect((await ask('POST orderPay/doPay', { paySn, payMethod: 'balance', payPwd })).state).toBe(255)
  expect(buyer().balance).toBeCloseTo(before - totalAmount)

  const { data: { list: [{ orderSn }] } } = await ask('GET orderInfo/list', { orderState: 20, shopType: 1 })
  const detail = async () => (await ask('POST orderInfo/detail', { orderSn })).data
  act(mall, 'ship', { orderSn })
  expect(await detail()).toMatchObject({ orderState: 30, actualPayment: totalAmount, orderDeliverList: [{ productInfoList: [{ deliverNum: 2 }] }] })
  await ask('POST orderOperate/receive', { orderSn })
  expect((await detail()).orderState).toBe(40)
})

describe('the total of an order', () => {
  const confirm = async (fields: object = {}) => (await ask('POST orderOperate/confirm', { ...cart, addressId: 1, source: 2, ...fields })).data
  const code = (name: keyof typeof known.coupons) => mall.memberCoupons.find((copy) => copy.couponId === known.coupons[name])!.couponCode
  // The cart contains goods for 99 yuan, with a freight of 8, and goods for 136 yuan from a store that takes 8 yuan off per 100.
  beforeEach(async () => {
    await add('withShownSales')
    await add('plain', 2)
  })

  it.each([
    ['a store\'s reduction and freight', () => ({}), 99 + 8 + 136 - 8],
    ['no address', () => ({ addressId: undefined }), 99 + 136 - 8],
    ['a coupon of the mall', () => ({ platformCouponCode: code('mall') }), 225],
    ['a freight coupon', () => ({ couponFreightCode: code('mallFreight') }), 227],
    ['points', () => ({ integral: 2000 }), 215],
    ['more points than allowed', () => ({ integral: 900_000 }), 235 - 62],
    ['a coupon that the buyer doesn\'t have', () => ({ platformCouponCode: 'C1' }), 235],
  ])('is right with %s', async (_, fields, expected) => {
    const { totalAmount, storeGroupList } = await confirm(fields())
    expect(totalAmount).toBe(expected)
    expect(storeGroupList.reduce((sum: number, row: { totalAmount: number, expressFee: number }) => sum + row.totalAmount + row.expressFee, 0)).toBeCloseTo(expected)
  })

  it('starts with the best coupons, and splits their discount exactly between the goods', async () => {
    const { availableCouponList, availableFreightCouponList } = await confirm({ source: 1 })
    const chosen = [...availableCouponList, ...availableFreightCouponList].filter((row) => row.checked)
    expect(chosen.map((row) => row.couponCode)).toEqual([code('mall'), code('mallFreight')])
    await submit({ ...cart, platformCouponCode: code('mall'), integral: 100 })
    const orders = mall.orders.slice(0, 2)
    for (const { sums, lines } of orders) expect(lines.reduce((sum, line) => sum + line.paid, 0)).toBeCloseTo(sums.total - sums.originalFee, 5)
    expect(orders[0].sums.total + orders[1].sums.total).toBeCloseTo(224, 5)
    // A used coupon isn't offered again.
    await add('plain', 2)
    expect((await confirm()).availableCouponList.map((row: { couponCode: string }) => row.couponCode)).not.toContain(code('mall'))
  })
})

describe('the check before an order', () => {
  const check = (fields: object = cart) => ask('POST orderOperate/check', fields)

  it('reports a changed price once', async () => {
    await add('plain')
    await ask('GET cart/cartList', cart)
    product('plain').price = 88
    expect(await check()).toMatchObject({ state: 267, data: { state: 7, productList: [{ price: 88 }] } })
    expect((await check()).state).toBe(200)
    const { productId } = known.goods.plain
    expect((await check({ productId, number: 1, productPrice: 68 })).data.state).toBe(7)
  })

  it('reports unavailable goods until the buyer removes them', async () => {
    await add('plain')
    await add('withoutBrand', 2)
    product('withoutBrand').stock = 1
    expect((await check()).data).toMatchObject({ state: 4, productList: [{ buyNum: 2 }] })
    await ask('POST cart/emptyInvalid', cart)
    expect((await check()).state).toBe(200)
    act(mall, 'shelve', { goodsId: String(known.goods.plain.goodsId) })
    expect((await check()).data.state).toBe(1)
  })

  it('reduces quantities to the purchase limit on request', async () => {
    const nearby = { isCart: true, cartScene: 'o2o', storeId: known.stores.nearby }
    await add('sameCityMemberLimited', 4)
    expect((await check(nearby)).data).toMatchObject({ state: 6, limitAdjusted: false })
    expect((await check({ ...nearby, autoAdjustLimitQuantity: true })).data).toMatchObject({ state: 6, limitAdjusted: true, adjustmentList: [{ effectiveNum: 2 }] })
    expect((await check(nearby)).state).toBe(200)
    const { productId } = known.goods.orderLimited
    expect((await check({ productId, number: 5, autoAdjustLimitQuantity: true })).data.effectiveNumber).toBe(2)
  })
})

it('accepts only one order per check', async () => {
  const { productId } = known.goods.plain
  const before = product('plain').stock
  await submit({ productId, number: 1, checkId: 'one' })
  expect(await ask('POST orderOperate/submit', { addressId: 1, productId, number: 1, checkId: 'one' })).toMatchObject({ state: 255, msg: '订单已提交，请勿重复提交' })
  await submit({ productId, number: 1, checkId: 'another' })
  expect(product('plain').stock).toBe(before - 2)
})

it('reports in the payment info that the goods sold out before the order was created', async () => {
  await add('sixDigitPrice')
  product('sixDigitPrice').stock = 0
  const { length } = mall.orders
  const paySn = await submit({ productId: known.goods.sixDigitPrice.productId, number: 1 })
  await ask('GET orderPay/payInfo', { paySn })
  expect((await ask('GET orderPay/payInfo', { paySn })).data).toMatchObject({ dealState: 2, failReason: expect.stringContaining('库存') })
  expect((await pay(paySn)).state).toBe(255)
  expect(mall.orders).toHaveLength(length)
})

it('shows an order from two stores as one order until it is paid', async () => {
  await add('plain')
  await add('withSuperPrice')
  const paySn = await submit()
  const list = async (orderState: number) => (await ask('GET orderInfo/list', { orderState, shopType: 1, pageSize: 50 })).data.list.filter((row: { paySn: string }) => row.paySn === paySn)
  expect(await list(10)).toMatchObject([{ storeId: 0, goodsNum: 2 }])
  act(mall, 'paid', { paySn })
  expect(await list(20)).toHaveLength(2)
  expect(() => act(mall, 'paid', { paySn })).toThrow('已支付')
})

it('cancels an order that isn\'t paid in time, and restores stock, coupon and points', async () => {
  const stock = product('withShownSales').stock
  const { integral } = buyer()
  const [coupon] = mall.memberCoupons
  const paySn = await submit({ productId: known.goods.withShownSales.productId, number: 3, integral: 1000, platformCouponCode: coupon.couponCode })
  expect([product('withShownSales').stock, buyer().integral, Boolean(coupon.usedAt)]).toEqual([stock - 3, integral - 1000, true])
  mall.clock.advance(24 * 3_600_000)
  expect(currentOrders(mall).find((order) => order.paySn === paySn)!.state).toBe(0)
  expect([product('withShownSales').stock, buyer().integral, Boolean(coupon.usedAt)]).toEqual([stock, integral, false])
  expect((await pay(paySn)).state).toBe(255)
})

it('takes a deposit first and the balance later', async () => {
  const { productId } = known.goods.presaleDeposit
  await pay(await submit({ productId, number: 1 }))
  const { orderSn } = mall.orders[0]
  const detail = async () => (await ask('POST orderInfo/detail', { orderSn })).data
  expect(await detail()).toMatchObject({ orderState: 10, orderSubState: 102, presellInfo: { isStartRemainPay: false, needRemainAmount: 4399 } })
  expect((await ask('POST orderOperate/balanceConfirm', { orderSn })).state).toBe(255)
  act(mall, 'balanceDue', { orderSn })
  expect((await ask('POST orderOperate/balanceConfirm', { orderSn, source: 2 })).data).toMatchObject({ totalAmount: 4399, presellInfo: { presellState: 102, secondPrice: 4399 } })
  const { data: { paySn } } = await ask('POST orderOperate/balanceSubmit', { orderSn, source: 2, checkId: 'one' })
  await pay(paySn)
  expect(await detail()).toMatchObject({ orderState: 20, orderSubState: 103, actualPayment: 4499 })
  expect(buyer().balance).toBeCloseTo(8888.88 - 4499)
})

it('offers the coupon and points of an unpaid final payment again at the next try', async () => {
  const { presaleBalance: orderSn } = known.orders
  const confirm = async (fields: object) => (await ask('POST orderOperate/balanceConfirm', { orderSn, ...fields })).data
  const { totalAmount, memberIntegral, availableCouponList } = await confirm({ source: 1 })
  const { couponCode, discount } = availableCouponList[0]
  expect(discount).toBeGreaterThan(0)
  const choice = { orderSn, source: 2, platformCouponCode: couponCode, integral: 5000 }
  for (let time = 0; time < 2; time++) {
    expect(await confirm({ source: 1 })).toMatchObject({ totalAmount, memberIntegral })
    expect((await confirm(choice)).totalAmount).toBe(totalAmount - 50)
    expect((await ask('POST orderOperate/balanceSubmit', { ...choice, checkId: String(time) })).data.needPay).toBe(totalAmount - 50)
  }
  expect(buyer().integral).toBe(memberIntegral - 5000)
})

it('tracks the rider of a same-city order until the delivery', async () => {
  const { riderComing: orderSn } = known.orders
  const look = async () => [(await ask('POST orderInfo/detail', { orderSn })).data.orderState, (await ask('GET orderInfo/mapTrack', { orderSn })).state, (await ask('POST orderInfo/getOrderDetailLog', { orderSn })).data.length]
  const seen = [await look()]
  for (let step = 0; step < 3; step++) {
    act(mall, 'rider', { orderSn })
    seen.push(await look())
  }
  expect(seen).toEqual([[20, 200, 2], [20, 200, 3], [30, 200, 4], [40, 255, 5]])
})

it('completes a pickup order with its pickup code, only once', async () => {
  const { pickupToFetch: orderSn } = known.orders
  const { pickupCode } = (await ask('POST orderInfo/detail', { orderSn })).data
  act(mall, 'verify', { pickupCode })
  expect((await ask('POST orderInfo/detail', { orderSn })).data.orderState).toBe(40)
  expect(() => act(mall, 'verify', { pickupCode })).toThrow()
})

it('returns the details of every seeded order', async () => {
  const answers = await Promise.all(Object.values(known.orders).map((orderSn) => ask('POST orderInfo/detail', { orderSn })))
  expect(answers.filter(({ state, data }) => state !== 200 || !data.childOrdersVOS.length)).toEqual([])
})
