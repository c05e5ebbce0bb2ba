import { beforeEach, expect, it } from 'vitest'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { password } from './areas/accounts'
import { act } from './director'
import { createMall } from './mall'
import { known } from './seed/known'

const mall = createMall()
beforeEach(() => mall.reset())

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))
const buyer = () => mall.members[0]

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each endpoint answers its own
interface Answer { state: number, msg: string, data: any }

/** Asks as the first member: with a form, or with JSON as the checkout does. */
const ask = async (call: string, fields: object = {}): Promise<Answer> => {
  const data = Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  const handler = endpoints[call.replace(' ', ' v3/business/front/')] ?? refuse(call)
  const context = { mall, data, json: fields, now: mall.clock.now(), origin: '', visitor: buyer(), member: buyer() } as unknown as Context
  return JSON.parse(String((await answerOf(handler, context)).body)) as Answer
}

const cart = { isCart: true, cartScene: 'normal' }
const add = (name: keyof typeof known.goods, number = 1) => ask('POST cart/add', { productId: known.goods[name].productId, number })
const payPwd = Buffer.from(password).toString('base64')

it('leads from the cart to the received parcel', async () => {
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
  // Nobody pays twice.
  expect((await ask('POST orderPay/doPay', { paySn, payMethod: 'balance', payPwd })).state).toBe(255)
  expect(buyer().balance).toBeCloseTo(before - totalAmount)

  const { data: { list: [{ orderSn }] } } = await ask('GET orderInfo/list', { orderState: 20, shopType: 1 })
  const detail = async () => (await ask('POST orderInfo/detail', { orderSn })).data
  act(mall, 'ship', { orderSn })
  expect(await detail()).toMatchObject({ orderState: 30, actualPayment: totalAmount, orderDeliverList: [{ productInfoList: [{ deliverNum: 2 }] }] })
  await ask('POST orderOperate/receive', { orderSn })
  expect((await detail()).orderState).toBe(40)
})
