import { expect, test, vi } from 'vitest'
import type { PayMethod } from '@/api/business'
import { phone, toast, type PaymentProvider, type PhoneError } from '@/shell'
import { appPay, isPayCancelled } from './payment'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn() }))

test.each<[PaymentProvider, PhoneError, boolean]>([
  ['wxpay', { errCode: -2 }, true],
  ['wxpay', { code: '-2' }, true],
  ['wxpay', { errCode: -1, code: -2 }, false],
  ['wxpay', { code: -100, message: '[payment微信:-2]用户取消' }, true],
  ['wxpay', { errMsg: '微信-2' }, true],
  ['wxpay', { errMsg: '微信:-21' }, false],
  ['wxpay', { errMsg: 'requestPayment:fail Cancelled by user' }, true],
  ['wxpay', { errMsg: 'requestPayment:failcancel' }, false],
  ['wxpay', {}, false],
  ['alipay', { message: '[payment支付宝:6001]用户中途取消' }, true],
  ['alipay', { message: '[payment支付宝:4000]订单支付失败' }, false],
  ['alipay', { code: -2 }, false],
])('the error of %s with %j is a cancellation: %s', (provider, error, isCancelled) => {
  expect(isPayCancelled(provider, error)).toBe(isCancelled)
})

const wx = { appId: 'a', partnerId: 'b', prepayId: 'c', package: 'd', nonceStr: 'e', timeStamp: 'f', sign: 'g' }

test('passes the payment data to WeChat under WeChat\'s own field names', async () => {
  const pay = vi.fn(async () => {})
  phone.payment = { providers: async () => ['wxpay'], pay }
  expect(await appPay('wx', { actionType: null, payData: wx })).toBe('success')
  expect(pay).toHaveBeenCalledWith('wxpay', { appid: 'a', partnerid: 'b', prepayid: 'c', package: 'd', noncestr: 'e', timestamp: 'f', sign: 'g' })
})

test.each<[PayMethod, unknown, string]>([
  ['alipay', { order: 1 }, '支付宝支付参数格式错误，请重试'],
  ['alipay', 'order=1', '当前系统暂不支持当前支付方式'],
  ['paypal', undefined, '抱歉，当前您的系统暂不支持使用Paypal支付。'],
])('shows a message if %s can\'t start with %j', async (method, payData, text) => {
  const pay = vi.fn()
  phone.payment = { providers: () => Promise.reject(new Error()), pay }
  expect(await appPay(method, { payData })).toBe('refused')
  expect(pay).not.toHaveBeenCalled()
  expect(toast).toHaveBeenLastCalledWith(text, expect.anything())
})
