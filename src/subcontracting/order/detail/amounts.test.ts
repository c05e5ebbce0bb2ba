import { expect, test } from 'vitest'
import type { ChildOrder, OrderDetail } from '@/api/business'
import { amountsOf } from './amounts'

const order = (fields: Partial<OrderDetail>) =>
  ({ shopType: 1, deliverMethod: 1, isVirtualGoods: 1, payState: 1, totalMoney: 10, actualPayment: 12, ...fields }) as OrderDetail
const nearby = { shopType: 2, deliverMethod: 3 } as const

test.each<[string, Partial<OrderDetail>, string]>([
  ['an express order', { originalExpressFee: '6.00', freightCouponAmount: 6, fullDiscountAmount: 0, integralCashAmount: '0.00', storeVoucherAmount: '3' }, '店铺优惠券-￥3 运费￥6.00 运费券-￥6 实付款(含运费)12'],
  ['an unpaid order without a delivery fee', { payState: 0, originalExpressFee: 0 }, '运费免运费 需付款(含运费)12'],
  ['a delivery paid by the mall', { ...nearby, expressFee: 0, totalExpress: 5 }, '打包费平台活动免打包费 配送费平台活动免配送费 实付款12'],
  ['a delivery', { ...nearby, totalExpress: 5 }, '打包费平台活动免打包费 配送费￥5.00 实付款12'],
  ['a delivery with the fee in its partial orders', { ...nearby, childOrdersVOS: [{ expressFee: '2.5' }, { expressFee: 1 }] as ChildOrder[] }, '打包费平台活动免打包费 配送费￥3.50 实付款12'],
  ['a pickup from a same-city store', { shopType: 2, deliverMethod: 2 }, '打包费平台活动免打包费 实付款12'],
  ['a supplement order', { ...nearby, isSupplementOrder: true, payState: 0 }, '实付款12'],
  ['virtual goods', { isVirtualGoods: 2 }, '实付款12'],
  ['a presale without its balance', { orderType: 103, presellInfo: {} }, '实付款12'],
  ['a presale with its balance', { orderType: 103, presellInfo: { remainAmount: 0 } }, '运费免运费 实付款(含运费)12'],
])('shows the amounts of %s', (_, fields, text) => {
  const { lines, paymentTitle, payment } = amountsOf(order(fields), order(fields), 'all')
  expect([...lines.map((line) => line.label + line.text), paymentTitle + payment].join(' ')).toBe(text)
})

test('shows the amounts of one store\'s part', () => {
  const part = { goodsAmount: 7, orderAmount: 8, deliverMethod: 1 } as ChildOrder
  expect(amountsOf(part, order({ payState: 0 }), 'store')).toMatchObject({ goodsLabel: '商品合计', goods: 7, payment: 8 })
})
