import { expect, test } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { closeExpired, countdownOf, type Countdown } from './countdown'

const at = (hour: number, minute: number, second = 0) => new Date(2024, 0, 31, hour, minute, second).getTime()
const express = { deliverMethod: 1, orderState: 10 } as const

test.each<[string, Partial<OrderDetail>, Countdown | undefined]>([
  ['the payment deadline', { ...express, remainTime: 90 }, { seconds: 90, endsPayment: false }],
  ['the payment deadline given as a date', { ...express, remainTime: 0, cancelTime: '2024-01-31 12:30:15' }, { moment: at(12, 30, 15) }],
  ['the payment deadline of a group order', { ...express, orderType: 102, remainTime: 90 }, { seconds: 90, endsPayment: true }],
  ['the payment deadline of a group order without a delivery method', { orderState: 10, orderType: 102, remainTime: 60, cancelTime: '2024-01-31 12:30:15' }, { moment: at(12, 31) }],
  ['the deadline of a ladder group\'s deposit', { ...express, orderType: 105, remainTime: 90, ladderGroupDetailInfo: { orderSubState: 101 } }, { seconds: 90, endsPayment: true }],
  ['the calculation of a ladder group\'s balance', { ...express, orderType: 105, ladderGroupDetailInfo: { orderSubState: 102, depositRemainTime: 120, remainEndTime: 9 } }, { seconds: 180 }],
  ['the deadline of a ladder group\'s balance', { ...express, orderType: 105, ladderGroupDetailInfo: { orderSubState: 102, depositRemainTime: 0, remainEndTime: 900 } }, { seconds: 900 }],
  ['the deadline of a presale\'s deposit', { ...express, orderType: 103, remainTime: 90, presellInfo: { isAllPay: 0, orderSubState: 101 } }, { seconds: 90 }],
  ['the start of a presale\'s final payment', { ...express, orderType: 103, remainTime: 90, presellInfo: { isAllPay: 0, orderSubState: 102, remainEndTime: 900, remainStartTime: '2024-01-31 12:30:15' } }, { moment: at(12, 30, 15) }],
  ['nothing for a cancelled presale', { ...express, orderState: 0, orderType: 103, presellInfo: { isAllPay: 0, orderSubState: 102, remainStartTime: '2024-01-31 12:30:15' } }, undefined],
  ['the deadline of a presale\'s balance', { ...express, orderType: 103, presellInfo: { isAllPay: 0, orderSubState: 102, isStartRemainPay: true, remainEndTime: 900 } }, { seconds: 900 }],
  ['the automatic confirmation of the receipt', { deliverMethod: 1, orderState: 30, autoReceiveTime: '2024-01-31 12:30:15' }, { moment: at(12, 30) }],
  ['nothing for a paid order', { deliverMethod: 1, orderState: 20, remainTime: 90 }, undefined],
])('counts down to %s', (_, order, countdown) => {
  expect(countdownOf(order as OrderDetail)).toEqual(countdown)
})

test('shows an expired seckill order as closed, unless it has a reason for a refusal', () => {
  const seckill = { orderType: 104, orderState: 10, remainTime: 0 } as OrderDetail
  const states = [seckill, { ...seckill, remainTime: 1 }, { ...seckill, refuseReason: '缺货' }].map((order) => closeExpired(order).orderState)
  expect(states).toEqual([0, 10, 10])
})
