import { expect, it } from 'vitest'
import { checkAmount } from './customAmount'

it.each([
  ['6000', 999999, '5000', '一次最多充值5000元'],
  ['1', 999999, '1', '当前账号余额已达最大值'],
  ['-5', 2000000, '', '充值金额不能为负数或者为零'],
  ['0', 0, '', '充值金额不能为负数或者为零'],
  ['0.001', 0, '', '充值金额不能为负数或者为零'],
  ['1e-7', 0, '', '充值金额不能为负数或者为零'],
  ['', 0, '', undefined],
  ['1.235', 0, '1.23', undefined],
  ['88.', 0, '88', undefined],
])('corrects the amount "%s" with a balance of %s to "%s"', (typed, balance, amount, message) => {
  expect(checkAmount(typed, balance)).toEqual({ amount, message })
})
