import { expect, test } from 'vitest'
import type { AfterSale } from '@/api/afterSale'
import { isReviewed, returnAddressText, stateHeader, timeLeft, wayBack } from './rules'

const now = new Date(2025, 4, 17, 10, 0, 0).getTime()

test.each([
  ['2025-05-19 12:05:59', '2 天 2 小时 5 分钟 '],
  ['2025-05-17 11:30:00', '1 小时 30 分钟 '],
  ['2025-05-17 10:02:00', '2 分钟 '],
  ['2025-05-17 10:01:59', ''],
  ['2025-05-18', '14 小时 0 分钟 '],
  ['2025-05-16 10:00:00', ''],
  ['bald', ''],
  [undefined, ''],
])('counts down to %s: "%s"', (deadline, text) => {
  expect(timeLeft(deadline, now)).toBe(text)
})

const record = { afsType: 1, expressType: 1, stateValue: 'VALUE', storeRemark: 'REMARK', completeTime: 'DONE' } as AfterSale

test.each<[number, string]>([
  [100, 'handle: 等待商家处理 | 还剩5 分钟 | 等待商家审核，超时将自动确认'],
  [101, 'handle: 等待商家处理 | 还剩5 分钟 | 等待商家审核，超时将自动确认'],
  [102, 'handle: 等待商家收货 | 还剩5 分钟 | 等待商家审核，超时将自动确认'],
  [103, 'trade_close: VALUE | REMARK'],
  [200, 'handle: 等待平台审核退款 | 还剩5 分钟 | 等待商家审核，超时将自动确认'],
  [201, 'apply: VALUE | 请退货并填写物流信息 | 还剩5 分钟 | 等待买家寄回商品，超时将自动撤销售后申请'],
  [202, 'trade_close: VALUE | REMARK'],
  [203, 'handle: VALUE | 还剩5 分钟自动同意退款'],
  [300, 'success: 退款成功 | DONE'],
  [999, ''],
])('shows the state %i as "%s"', (state, text) => {
  const header = stateHeader({ ...record, state } as AfterSale, '5 分钟')
  expect(header ? `${header.icon.slice(10, -4)}: ${[header.title, ...header.lines].join(' | ')}` : '').toBe(text)
})

test.each<[Partial<AfterSale>, ReturnType<typeof wayBack>]>([
  [{ expressType: 1 }, 'bill'],
  [{ expressType: 1, used: 1 }, undefined],
  [{ expressType: 0, expressCode: '6083' }, 'courier'],
  [{ expressType: 0 }, 'store'],
  [{ expressType: 1, afsType: 2 }, 'bill'],
  [{ expressType: 1, afsType: 3 }, undefined],
  [{ expressType: 1, state: 102 }, undefined],
])('the way to send back a return with %j is: %s', (changes, way) => {
  const returned = { afsType: 1, state: 201, ...changes } as AfterSale
  expect(wayBack(returned)).toBe(way)
  expect(Boolean(stateHeader(returned, '')?.lines.includes('请退货并填写物流信息'))).toBe(way === 'bill')
})

test('shows why the mall has refused a refund', () => {
  const closed = { ...record, state: 202 } as AfterSale
  expect([closed, { ...closed, platformRemark: '商品有人为损坏' }].map(isReviewed)).toEqual([false, true])
})

test('leaves unknown details out of the copied return address', () => {
  expect(returnAddressText({ storeContactName: '小周', storeAreaInfo: '浙江省杭州市', storeAddress: '文三路 1 号' } as AfterSale)).toBe('收件人:小周,收件地址:浙江省杭州市 文三路 1 号')
})
