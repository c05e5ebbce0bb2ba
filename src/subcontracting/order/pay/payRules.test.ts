import { expect, test } from 'vitest'
import type { DealState, PayInfo, PayLaunchData, PayMethod, PayState } from '@/api/business'
import type { PayResult } from '@/composables/usePayment'
import { launchFault, outcomeOf, whyNotPayable, type PayOutcome } from './payRules'

test.each<[PayMethod, PayResult, PayState | undefined, PayOutcome | undefined]>([
  ['wx', 'success', 1, 'success'],
  ['wx', 'success', 2, undefined],
  ['wx', 'success', undefined, undefined],
  ['wx', 'success', 3, 'pending'],
  ['wx', 'cancel', 2, 'cancel'],
  // A buyer who switches back from WeChat by hand is reported as a cancel.
  ['wx', 'cancel', 1, 'success'],
  ['alipay', 'success', 2, undefined],
  ['alipay', 'success', 3, 'fail'],
  ['alipay', 'cancel', 2, 'fail'],
  ['alipay', 'fail', 1, 'success'],
  ['paypal', 'success', 2, 'pending'],
  ['paypal', 'success', 3, 'fail'],
  ['paypal', 'success', undefined, 'success'],
  ['paypal', 'fail', 2, 'fail'],
  ['balance', 'success', undefined, 'success'],
])('%s reports "%s" and the server\'s payment state is %s: the result is %s', (method, reported, payState, outcome) => {
  expect(outcomeOf(method, reported, payState)).toBe(outcome)
})

test.each<[Partial<PayInfo>, string | undefined]>([
  [{}, undefined],
  [{ dealState: 3 }, undefined],
  [{ dealState: 1 }, '订单正在处理中，请稍后重试'],
  [{ dealState: 0 as DealState }, '订单正在处理中，请稍后重试'],
  [{ dealState: 2, failReason: '库存不足' }, '库存不足'],
  [{ dealState: 2 }, '提交订单失败，请稍后重试'],
])('the reason against paying an order with %j is: %s', (info, reason) => {
  expect(whyNotPayable({ paySn: '9', ...info })).toBe(reason)
})

const payData = { appId: 'a', partnerId: 'b', prepayId: 'c', packageValue: 'd', nonceStr: 'e', timeStamp: 1, sign: 'g' }

test.each<[PayMethod, PayLaunchData | undefined, boolean]>([
  ['wx', { actionType: null, payData }, true],
  ['wx', { payData }, false],
  ['wx', { actionType: null, payData: { ...payData, packageValue: undefined, package: 'd' } }, false],
  ['wx', { actionType: null, payData: { ...payData, sign: '' } }, false],
  ['wx', undefined, false],
  ['alipay', { actionType: null, payData: 'order=1' }, true],
  ['alipay', { actionType: null }, false],
  ['paypal', { orderId: '1' }, true],
  ['balance', undefined, true],
])('%s can start with %j: %s', (method, launch, isGood) => {
  expect(launchFault(method, launch) === undefined).toBe(isGood)
})
