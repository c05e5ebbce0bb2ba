import { expect, it } from 'vitest'
import type { BillDetail } from '@/api/bill'
import { amountsOf, billSteps, orderAmounts, settleSign } from './amounts'

const bill: BillDetail = { state: 2, settleAmount: 1, billSn: '1', startTime: '', endTime: '' }

it.each([
  [{ hasSpreaders: true, hasRiders: false }, ['推手佣金']],
  [{ hasSpreaders: false, hasRiders: false }, []],
  [{ hasSpreaders: true, hasRiders: true }, ['推手佣金', '同城配送(三方配送)']],
])('with %o, adds to the eight amounts: %j', (has, more) => {
  expect(amountsOf(bill, has).slice(8).map(({ name }) => name)).toEqual(more)
})

it.each([
  [{ settleAmount: 0, orderAmount: 5 }, ''],
  [{ settleAmount: '3.20', orderAmount: '5', refundAmount: '10' }, '-'],
  [{ settleAmount: 3, orderAmount: 5, refundAmount: 5 }, '-'],
  [{ settleAmount: 3, orderAmount: 5 }, '+'],
  // The mall pays for the whole order with its coupon.
  [{ settleAmount: 9.9, orderAmount: 0, platformVoucherAmount: '9.90' }, '+'],
])('the sign of %o is "%s"', (order, sign) => {
  expect(settleSign({ orderSn: '1', ...order })).toBe(sign)
})

it('lists only the amounts that an order has', () => {
  expect(orderAmounts({ orderSn: '1', orderAmount: '9.00', refundAmount: 0, commission: 1 }).map(({ name }) => name)).toEqual(['实付金额', '平台佣金'])
})

it('shows the time at which a step was first reached', () => {
  const logList: BillDetail['logList'] = [{ state: 1, createTime: 'a' }, { state: 2, createTime: 'b' }, { state: 2, createTime: 'c' }]
  expect(billSteps({ ...bill, logList }).map(({ time, isReached }) => [time, isReached])).toEqual([['a', true], ['b', true], [undefined, false], [undefined, false]])
})
