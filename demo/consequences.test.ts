/** Tests how the actions of buyers, sellers and promoters affect each other. */
import { beforeEach, expect, it } from 'vitest'
import { answerOf, refuse, type Context, type Endpoints } from './answer'
import { areas } from './areas'
import { password } from './areas/accounts'
import { createMall } from './createMall'
import { act } from './director'
import type { Order } from './records'
import { known } from './seed/known'
import { day } from './time'

const mall = createMall()
beforeEach(() => mall.reset())

const endpoints: Endpoints = Object.assign({}, ...areas.map((area) => area.endpoints))

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each endpoint returns another type
type Data = any

/** Calls endpoints as the member with this id, and sellers' endpoints as this member's seller account. */
const as = (account: number) => async (call: string, fields: object = {}): Promise<Data> => {
  const data = Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  const member = mall.members.find(({ memberId }) => memberId === account)!
  const seller = { ...mall.vendors.find(({ memberId }) => memberId === account), member }
  const context = { mall, data, json: fields, now: mall.clock.now(), origin: '', visitor: member, member, seller } as unknown as Context
  const answer = JSON.parse(String((await answerOf(endpoints[call.replace(' ', ' v3/')] ?? refuse(call), context)).body)) as { state: number, msg: string, data: Data }
  if (answer.state !== 200) refuse(answer.msg, answer.state)
  return answer.data
}
const [buyer, friend, promoter, seller] = [as(1), as(3), as(8), as(11)]

const pay = (who: typeof buyer, { paySn }: Order) => who('POST business/front/orderPay/doPay', { paySn, payMethod: 'balance', payPwd: Buffer.from(password).toString('base64') })
const order = async (who: typeof buyer, fields: object): Promise<Order> => {
  await who('POST business/front/orderOperate/submit', { addressId: 1, ...fields })
  return mall.orders[0]!
}
const cart = { isCart: true, cartScene: 'normal' }
/** Goods of the seller's store. They cost 129 (plus 8 freight), 149 and 59. */
const [charger, battery, cover] = [301_201, 301_301, 301_401]

const both = async (orderSn: string) => {
  const [{ list: [own] }, sold] = await Promise.all([
    buyer('GET business/front/orderInfo/list', { keyword: orderSn }), seller('GET business/seller/orderInfo/detail', { orderSn }),
  ])
  return [own, sold].map(({ orderStateValue, remainTime, totalMoney, orderAmount = totalMoney }) => [orderStateValue, orderAmount, remainTime])
}
const balanceLog = async (who: typeof buyer) => {
  const { list } = await who('GET member/front/balanceLog/list', { state: 0, pageSize: 2 })
  return list.map((row: Data) => [row.stateValue, row.changeValue])
}

it('lets the buyer pay the rest of an order after one of two stores has cancelled its part', async () => {
  await buyer('POST business/front/cart/add', { productId: charger, number: 1 })
  await buyer('POST business/front/cart/add', { productId: known.goods.plain.productId, number: 1 })
  const { paySn } = await order(buyer, { ...cart, integral: 1000 })
  const [given, kept] = [1002, 1001].map((storeId) => mall.orders.find((row) => row.paySn === paySn && row.storeId === storeId)!)
  await seller('POST business/seller/orderInfo/cancel', { orderSn: given!.orderSn, reasonId: 10800 })
  expect(mall.pointsLog[0]).toMatchObject({ value: 1000 - kept!.integral, typeDesc: '积分退还' })
  const { list } = await buyer('GET business/front/orderInfo/list', { shopType: 1 })
  expect(list.slice(0, 2).map((row: Data) => [row.orderStateValue, row.totalMoney]).sort()).toEqual([['已取消', given!.sums.total], ['待付款', kept!.sums.total]])
  await pay(buyer, kept!)
  expect([given!.state, kept!.state, (await balanceLog(buyer))[0]]).toEqual([0, 20, ['订单支付', kept!.sums.total.toFixed(2)]])
})

it('ships an order without its refunded goods', async () => {
  for (const productId of [charger, battery, cover]) await buyer('POST business/front/cart/add', { productId, number: 2 })
  const bought = await order(buyer, cart)
  await pay(buyer, bought)
  const refund = async (productId: number, afsNum: number) => {
    const { orderProductId } = bought.lines.find((line) => line.productId === productId)!
    const { maxReturnMoney } = await buyer('GET business/front/after/sale/apply/countReturnMoney', { orderProductInfos: `${orderProductId}-${afsNum}` })
    const [afsSn] = await buyer('POST business/front/after/sale/apply/submit', { afsType: 3, applyReasonContent: '不想要了', productList: [{ orderProductId, afsNum }], finalReturnAmount: maxReturnMoney })
    await seller('POST business/seller/after/sale/audit', { afsSn, isPass: true })
    act(mall, 'refund', { afsSn })
  }
  const unsent = async () => (await seller('GET business/seller/orderInfo/orderProductList', { orderSns: bought.orderSn })).map((row: Data) => row.deliverNum)
  await refund(charger, 1)
  expect((await unsent()).sort()).toEqual([1, 2, 2])
  await refund(battery, 2)
  act(mall, 'shipOne', { orderSn: bought.orderSn })
  expect([bought.state, await unsent()]).toEqual([31, [expect.any(Number)]])
  act(mall, 'ship', { orderSn: bought.orderSn })
  expect([bought.state, await unsent(), await balanceLog(buyer)]).toEqual([30, [], [['订单退款', '298.00'], ['订单退款', '129.00']]])
  await buyer('POST business/front/orderOperate/receive', { orderSn: bought.orderSn })
  const { list: [news] } = await seller('GET msg/seller/msg/list')
  expect(news).toMatchObject({ tplTypeName: '订单消息', msgContent: expect.stringContaining('确认收货'), msgLinkInfo: expect.stringContaining(bought.orderSn) })
})

it('refunds only the visits that the buyer has not used', async () => {
  const bought = await order(buyer, { productId: known.goods.sameCityVirtual.productId, number: 4 })
  await pay(buyer, bought)
  const [{ orderProductId, paid }] = bought.lines
  await as(12)('POST business/seller/pickup/orderInfo/check', { orderSn: bought.orderSn, verifyNum: 1 })
  const { maxReturnMoney, number } = await buyer('GET business/front/after/sale/apply/countReturnMoney', { orderProductInfos: `${orderProductId}-4` })
  expect([number, maxReturnMoney]).toEqual([3, paid * 3 / 4])
  const [afsSn] = await buyer('POST business/front/after/sale/apply/submit', { afsType: 3, applyReasonContent: '不想要了', productList: [{ orderProductId, afsNum: 4 }], finalReturnAmount: maxReturnMoney })
  act(mall, 'agreeAfterSale', { afsSn })
  act(mall, 'refund', { afsSn })
  expect([bought.state, (await balanceLog(buyer))[0]]).toEqual([40, ['订单退款', maxReturnMoney.toFixed(2)]])
})

it('shows buyer and seller the same state and amount of a deposit order', async () => {
  const bought = await order(buyer, { productId: known.goods.presaleDeposit.productId, number: 1 })
  await pay(buyer, bought)
  const [own, sold] = await both(bought.orderSn)
  expect(own).toEqual(['待付尾款', 4399, expect.any(Number)])
  expect(sold).toEqual(own)
})

it('pays a promoter a commission for a friend\'s order, and charges the store for it', async () => {
  const earned = async () => {
    const { income, expectIncome } = await promoter('GET spreader/front/spreader/getInfo')
    return [Number(income), Number(expectIncome)]
  }
  await friend('POST spreader/front/spreaderShare/editRelation', { spreaderMemberId: '8' })
  const [income, expected] = await earned()
  const bought = await order(friend, { productId: charger, number: 1 })
  await pay(friend, bought)
  const commission = (await earned())[1]! - expected!
  expect(commission).toBeGreaterThan(0)
  const other = await order(friend, { productId: charger, number: 1 })
  await pay(friend, other)
  await seller('POST business/seller/orderInfo/cancel', { orderSn: other.orderSn, reasonId: 10800 })
  act(mall, 'ship', { orderSn: bought.orderSn })
  await friend('POST business/front/orderOperate/receive', { orderSn: bought.orderSn })
  expect(await earned()).toEqual([expect.closeTo(income! + commission), expect.closeTo(expected!)])
  expect((await balanceLog(promoter))[0]).toEqual(['推手佣金', commission.toFixed(2)])

  mall.clock.advance(6 * day)
  const { list: [bill] } = await seller('GET system/seller/bill/list')
  const { orderList } = await seller('GET system/seller/bill/detail', { billId: bill.billId })
  expect(orderList).toContainEqual(expect.objectContaining({ orderSn: bought.orderSn, attachCommission: expect.closeTo(commission) }))
})

it('releases group orders once the team is full, and refunds a team that stays incomplete', async () => {
  const group = { productId: known.goods.groupWithoutLeaderPrice.productId, number: 1, promotionType: 102, isAloneBuy: false }
  const first = await order(buyer, group)
  await pay(buyer, first)
  expect(await both(first.orderSn).catch(({ msg }) => msg)).toBe('订单不存在')
  const [second, third] = [await order(friend, { ...group, spellTeamId: first.spellTeamId }), await order(promoter, { ...group, spellTeamId: first.spellTeamId })]
  await pay(friend, second)
  await pay(promoter, third)
  expect([first, second, third].map(({ state }) => state)).toEqual([20, 20, 15])
  mall.clock.advance(day)
  await promoter('GET business/front/orderInfo/list')
  expect([third.state, await balanceLog(promoter)]).toEqual([0, [['订单退款', '49.00'], ['订单支付', '49.00']]])
})

it('completes an exchange without a refund', async () => {
  const { exchange: afsSn } = known.afterSales
  const { balance } = mall.members[0]!
  act(mall, 'fetchReturn', { afsSn })
  act(mall, 'receiveReturn', { afsSn })
  expect(await buyer('GET business/front/after/sale/detail', { afsSn })).toMatchObject({ stateValue: '换货完成', deadline: '' })
  const { list: [own] } = await buyer('GET business/front/orderInfo/list', { keyword: known.orders.inExchange })
  expect([own.orderProductListVOList[0].afsButtonValue, mall.members[0]!.balance]).toEqual(['换货完成', balance])
})
