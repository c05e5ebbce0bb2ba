import { expect, test } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { closeExpired, countdownOf, type Countdown } from './countdown'

const at = (hour: number, minute: number, second = 0) => new Date(2024, 0, 31, hour, minute, second).getTime()
const express = { deliverMethod: 1, orderState: 10 } as const

test.each<[string, Partial<OrderDetail>, Countdown | undefined]>([
  ['the payment', { ...express, remainTime: 90 }, { seconds: 90, endsPayment: false }],
  ['the payment by its moment', { ...express, remainTime: 0, cancelTime: '2024-01-31 12:30:15' }, { moment: at(12, 30, 15) }],
  ['a group buying', { ...express, orderType: 102, remainTime: 90 }, { seconds: 90, endsPayment: true }],
  ['a group buying without a delivery', { orderState: 10, orderType: 102, remainTime: 60, cancelTime: '2024-01-31 12:30:15' }, { moment: at(12, 31) }],
  ['a ladder deposit', { ...express, orderType: 105, remainTime: 90, ladderGroupDetailInfo: { orderSubState: 101 } }, { seconds: 90, endsPayment: true }],
  ['a ladder balance being worked out', { ...express, orderType: 105, ladderGroupDetailInfo: { orderSubState: 102, depositRemainTime: 120, remainEndTime: 9 } }, { seconds: 180 }],
  ['a ladder balance', { ...express, orderType: 105, ladderGroupDetailInfo: { orderSubState: 102, depositRemainTime: 0, remainEndTime: 900 } }, { seconds: 900 }],
  ['a presale deposit', { ...express, orderType: 103, remainTime: 90, presellInfo: { isAllPay: 0, orderSubState: 101 } }, { seconds: 90 }],
  ['a presale balance to come', { ...express, orderType: 103, remainTime: 90, presellInfo: { isAllPay: 0, orderSubState: 102, remainEndTime: 900 } }, undefined],
  ['a presale balance', { ...express, orderType: 103, presellInfo: { isAllPay: 0, orderSubState: 102, isStartRemainPay: true, remainEndTime: 900 } }, { seconds: 900 }],
  ['the receipt by itself', { deliverMethod: 1, orderState: 30, autoReceiveTime: '2024-01-31 12:30:15' }, { moment: at(12, 30) }],
  ['an order that is paid', { deliverMethod: 1, orderState: 20, remainTime: 90 }, undefined],
])('counts down to %s', (_, order, countdown) => {
  expect(countdownOf(order as OrderDetail)).toEqual(countdown)
})

test('shows an expired seckill as closed, unless the mall has said why', () => {
  const seckill = { orderType: 104, orderState: 10, remainTime: 0 } as OrderDetail
  const states = [seckill, { ...seckill, remainTime: 1 }, { ...seckill, refuseReason: '缺货' }].map((order) => closeExpired(order).orderState)
  expect(states).toEqual([0, 10, 10])
})
