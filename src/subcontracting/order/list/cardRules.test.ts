import { expect, test } from 'vitest'
import type { OrderRow } from '@/api/business'
import { cardButtons, deliveryKind, owesBalance, stateText, timeLeft } from './cardRules'

/** An express order without restrictions. */
const order = (fields: Partial<OrderRow>) =>
  ({ shopType: 1, deliverMethod: 1, isVirtualGoods: 1, lockState: 0, evaluateState: 1, ...fields }) as OrderRow

test.each<[string, Partial<OrderRow>]>([
  ['修改地址 取消订单 立即支付', { orderState: 10 }],
  ['取消订单 立即支付', { orderState: 10, deliverMethod: 3 }],
  ['修改地址', { orderState: 20 }],
  ['', { orderState: 20, stockState: 2 }],
  ['', { orderState: 20, lockState: 1 }],
  ['查看物流 确认收货', { orderState: 30, lockState: 1 }],
  ['查看物流', { orderState: 30, lockState: 2 }],
  ['配送状态', { orderState: 30, deliverMethod: 3, riderState: 40 }],
  ['', { orderState: 30, deliverMethod: 3, riderState: 60 as never }],
  ['提货凭证', { orderState: 30, deliverMethod: 2 }],
  ['去使用', { orderState: 30, deliverMethod: 2, isVirtualGoods: 2, isCanUse: true }],
  ['', { orderState: 30, deliverMethod: 2, isVirtualGoods: 2, isCanUse: false }],
  ['查看物流', { orderState: 31 }],
  ['查看物流 评价', { orderState: 40 }],
  ['查看物流 删除订单', { orderState: 40, evaluateState: 3 }],
  ['删除订单', { orderState: 50 }],
  ['', {}],
  // The final payment of a deposit order is possible only once its period has begun.
  ['取消订单', { orderState: 10, deliverMethod: 3, orderType: 103, orderSubState: 102, depositRemainTime: 60, remainEndTime: 9999 }],
  ['取消订单 立即支付', { orderState: 10, deliverMethod: 3, orderType: 103, orderSubState: 102, depositRemainTime: 0, remainEndTime: 9999 }],
  ['取消订单', { orderState: 10, deliverMethod: 3, orderType: 105, orderSubState: 102, depositRemainTime: 1 }],
])('offers "%s" for %j', (texts, fields) => {
  expect(cardButtons(order(fields)).map(({ text }) => text).join(' ')).toBe(texts)
})

test.each<[string, Partial<OrderRow>]>([
  ['快递邮寄', {}],
  ['小时达', { shopType: 2, deliverMethod: 3 }],
  ['到店自提', { deliverMethod: 2 }],
  ['到店自提', { shopType: 2, deliverMethod: 2 }],
  ['', { isVirtualGoods: 2 }],
])('shows the delivery method "%s" for an order with %j', (text, fields) => {
  expect(deliveryKind(order(fields))).toBe(text)
})

test('recognizes an order whose balance is due', () => {
  const stages = ([101, 102, 103] as const).map((orderSubState) => owesBalance(order({ orderType: 105, orderSubState })))
  expect(stages).toEqual([false, true, false])
})

test.each<[string, Partial<OrderRow>]>([
  ['待发货', { orderState: 20 }],
  ['备货中、骑手已接单', { orderState: 20, riderState: 20, stockStateValue: '备货中', riderStateValue: '骑手已接单' }],
  ['骑手已接单', { orderState: 20, riderState: 20, riderStateValue: '骑手已接单' }],
  ['待发货、已送达', { orderState: 20, riderState: 50, riderStateValue: '已送达' }],
])('shows the state "%s" for an order with %j', (text, fields) => {
  expect(stateText(order({ orderStateValue: '待发货', ...fields }))).toBe(text)
})

test.each<[string, Partial<OrderRow>]>([
  ['00小时00分钟', { remainTime: 0 }],
  ['01小时30分钟', { remainTime: 5400, cancelTime: '2020-01-01 00:00:00' }],
  ['100小时00分钟', { remainTime: 360_000 }],
  ['02小时05分钟', { cancelTime: '2024-01-31 14:05:30' }],
  ['00小时00分钟', { cancelTime: '2024-01-31 11:00:00' }],
])('shows the remaining payment time %s for an order with %j', (text, fields) => {
  expect(timeLeft(order(fields), Number(new Date(2024, 0, 31, 12)))).toBe(text)
})
