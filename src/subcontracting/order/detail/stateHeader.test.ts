import { expect, test } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { stateHeader } from './stateHeader'

const header = (fields: Partial<OrderDetail>, stateTime = '', virtualText = '') => {
  const { title, time, due, canPay, notes = [] } = stateHeader({ shopType: 1, deliverMethod: 1, isVirtualGoods: 1, payState: 0, actualPayment: '9.90', ...fields } as OrderDetail, stateTime, virtualText)
  return [title, due && `¥${due}`, time, canPay && '去付款', ...notes].filter(Boolean).join(' | ')
}
const toPay = { orderState: 10, orderStateValue: '待付款' } as const
const balance = { ...toPay, orderSubState: 102 } as const

test.each<[string, Partial<OrderDetail>, string?]>([
  ['待付款 | ¥9.90 | 剩余14分钟 | 去付款', toPay, '14分钟'],
  ['待付款 | 去付款', toPay],
  ['待付款 | 剩余14分钟自动关闭 | 去付款', { ...toPay, orderType: 104 }, '14分钟'],
  ['待付款 | 明天10点开始付尾款', { ...balance, orderType: 103, presellInfo: { remainStartTime: '明天10点' } }, '14分钟'],
  ['待付款 | ¥9.90 | 剩余14分钟 | 去付款', { ...balance, orderType: 103, presellInfo: { isStartRemainPay: true } }, '14分钟'],
  ['待付款 | 剩余14分钟生成', { ...balance, orderType: 105, ladderGroupDetailInfo: { depositRemainTime: 5 } }, '14分钟'],
  ['待发货', { orderState: 20, orderStateValue: '待发货' }],
  ['骑手已接单', { orderState: 20, orderStateValue: '待发货', riderState: 20, riderStateValue: '骑手已接单' }],
  ['备货中、骑手已接单', { orderState: 20, stockStateValue: '备货中', riderState: 20, riderStateValue: '骑手已接单' }],
  ['等待卖家备货完成', { orderState: 20, deliverMethod: 2, stockStateValue: '备货中' }],
  ['等待买家提货', { orderState: 30, deliverMethod: 2 }],
  ['待收货', { orderState: 30, orderStateValue: '待收货' }],
  ['已取消 | 不想买了 | 已退款', { orderState: 0, orderStateValue: '已取消', refuseReason: '不想买了', refuseRemark: '已退款' }],
])('shows "%s" for an order with %j', (text, fields, stateTime) => {
  expect(header(fields, stateTime)).toBe(text)
})

test('shows how long virtual goods of a same-city store can be used', () => {
  const virtual = { orderState: 30, orderStateValue: '待使用', deliverMethod: 2, isVirtualGoods: 2 } as const
  expect([header({ ...virtual, shopType: 2 }, '', '长期有效'), header(virtual, '', '长期有效')]).toEqual(['待使用 | 长期有效', '待使用'])
})
