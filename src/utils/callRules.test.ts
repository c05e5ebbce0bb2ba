import { expect, it } from 'vitest'
import { afterRefresh, isLoginCall, isLogout, pathOf } from './callRules'

const member = 'v3/member/front'
const order = 'v3/business/front'

it.each([
  ['v3/frontLogin/oauth/token', true],
  ['/v3/sellerLogin/oauth/register?from=app', true],
  [`${member}/login/freeSecretLogin`, true],
  [`${member}/login/wechat/login`, true],
  [`${member}/login/wechat/bindMobile`, false],
  ['v3/frontLogin/oauth/logout', false],
  [`${order}/cart/add?next=v3/frontLogin/oauth/token`, false],
])('%s is a login request: %s', (url, expected) => {
  expect(isLoginCall(pathOf(url))).toBe(expected)
})

it('recognizes the logout requests of members and sellers', () => {
  expect(['v3/frontLogin/oauth/logout', 'v3/sellerLogin/oauth/logout', 'v3/frontLogin/oauth/token'].map(isLogout)).toEqual([true, true, false])
})

const yes = async () => true as const

it.each([
  // Requests that can't cause a second order or payment are sent again.
  [`${order}/cart/add`, {}, {}, 'resend'],
  [`${order}/orderOperate/submit`, {}, {}, 'resend'],
  [`${order}/orderOperate/submit`, { paySn: '' }, {}, 'resend'],
  [`${order}/orderPay/payInfo`, { paySn: '7' }, {}, 'resend'],
  // A payment with a pay number can be looked up on the server, whatever the caller's options are.
  [`${order}/orderOperate/submit`, { paySn: '7' }, {}, 'payInfo'],
  [`/${order}/orderOperate/balanceSubmit`, { paySn: '7' }, {}, 'payInfo'],
  [`${order}/orderPay/doPay?from=app`, { paySn: 7 }, { beforeAuthRetry: yes }, 'payInfo'],
  // All other payments aren't sent again: the user decides what to do.
  [`${order}/orderOperate/balanceSubmit`, {}, {}, 'stop'],
  [`${order}/orderPay/doPay`, {}, {}, 'stop'],
  ['v3/integral/front/integral/orderOperate/submit', {}, {}, 'stop'],
  ['v3/integral/front/integral/orderPay/doPay', { paySn: '7' }, {}, 'stop'],
  [`${member}/memberSuper/pay/buySuper`, {}, {}, 'stop'],
  [`${member}/memberSuper/pay/doPay`, { paySn: '7' }, {}, 'stop'],
  ['v3/spreader/front/spreader/pay/buyGiftBag', {}, {}, 'stop'],
  ['v3/spreader/front/spreader/pay/doPay', { paySn: '7' }, {}, 'stop'],
  ['v3/seller/seller/pay/registerPay', {}, {}, 'stop'],
  [`${member}/balanceRecharge/recharge`, {}, {}, 'stop'],
  [`${member}/balanceRecharge/rechargeContinue`, {}, {}, 'stop'],
  // The caller's options decide.
  [`${order}/cart/add`, {}, { authRetry: false }, 'stop'],
  [`${order}/cart/add`, {}, { authRetry: false, beforeAuthRetry: yes }, 'stop'],
  [`${member}/balanceRecharge/recharge`, {}, { beforeAuthRetry: yes }, 'ask'],
  [`${order}/cart/add`, {}, { beforeAuthRetry: yes }, 'ask'],
] as const)('after a token refresh, the request %s with %o and %o continues with "%s"', (url, data, options, expected) => {
  expect(afterRefresh({ url, data, ...options })).toBe(expected)
})
