import { expect, test } from 'vitest'
import type { SellerAfterSale } from '@/api/sellerOrder'
import { realLogList, stateValueMo } from './progress'

test.each<[number, number, string, string]>([
  [1, 200, '…', '买家申请仅退款! 商家处理仅退款申请! 退款成功'],
  [1, 202, '…', '买家申请仅退款! 退款关闭!'],
  [1, 103, '…', '买家申请仅退款! 商家处理仅退款申请 退款成功'],
  [2, 102, '买家已退货，等待商家确认收货', '买家申请退货退款! 商家处理买家申请! 买家退货给商家! 商家确认收货 退款成功'],
  [2, 202, '…', '买家申请退货退款! 退款关闭!'],
  [2, 103, '…', '买家申请退货退款 商家处理买家申请 买家退货给商家 商家确认收货 退款成功'],
])('type %i in state %i', (returnType, state, title, steps) => {
  const record = { returnType, state, stateValue: '…' } as SellerAfterSale
  expect(stateValueMo(record)).toBe(title)
  expect(realLogList(record).map(({ text, isReached }) => text + (isReached ? '!' : '')).join(' ')).toBe(steps)
})

test('a step has the time at which it was reached', () => {
  const record = { returnType: 2, state: 201, returnLogList: [{ state: 201, createTime: '二' }, { state: 101, createTime: '一' }] } as SellerAfterSale
  expect(realLogList(record).map(({ time }) => time).slice(0, 3)).toEqual(['一', '二', undefined])
})
