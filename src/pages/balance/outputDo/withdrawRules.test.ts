import { expect, it } from 'vitest'
import { amountFault, arrivingOf, cutCents, feeOf, wholeYuan } from './withdrawRules'

const limits = { min: '10', fee: '1', wechatMax: '5000' }

it.each([
  ['', '100', false, ['请输入提现金额']],
  ['0', '100', false, ['请输入提现金额']],
  ['1e', '100', false, ['请输入提现金额']],
  ['-5', '100', false, ['请输入提现金额']],
  ['9', '100', false, ['单笔最低提现金额为￥', '10.00']],
  ['6000', '9000', true, ['单笔提现金额最高为￥', '5000.00']],
  ['6000', '9000', false, undefined],
  ['150', '100.00', false, ['剩余可提现金额不足']],
  ['100', 100, true, undefined],
])('checks the amount "%s" with a balance of %s (WeChat: %s)', (amount, balance, isWeChat, fault) => {
  expect(amountFault(amount, limits, balance, isWeChat)).toEqual(fault)
})

it('allows any amount if no maximum is set', () => {
  expect(amountFault('6000', { ...limits, wechatMax: '0' }, 9000, true)).toBeUndefined()
})

it.each([
  ['100', '1', '1.00', 99],
  ['67', '6', '4.02', 62.98],
  ['50', '1.35', '0.68', 49.32],
  ['100', '1.005', '1.01', 98.99],
  ['100', '', '0', 100],
  ['', '1', '0.00', 0],
])('for the amount "%s" and a fee of "%s" percent, deducts %s', (amount, fee, charged, arriving) => {
  expect([feeOf(amount, fee), arrivingOf(amount, fee)]).toEqual([charged, arriving])
})

it.each([['12.345', '12.34', '12'], ['12.3', '12.3', '12'], ['.5', '.5', ''], ['a1', 'a1', '']])('shortens "%s" to "%s", or to "%s" in whole yuan', (typed, cut, whole) => {
  expect([cutCents(typed), wholeYuan(typed)]).toEqual([cut, whole])
})
