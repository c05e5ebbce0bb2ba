import { expect, test } from 'vitest'
import type { DepositState, OrderDetail } from '@/api/business'
import { barButtons, isBalanceDue, losesDeposit } from './bottomBar'

/** An order that is sent as a parcel. It has no refund in progress, and the buyer hasn't reviewed it yet. */
const order = (fields: Partial<OrderDetail>) =>
  ({ shopType: 1, deliverMethod: 1, isVirtualGoods: 1, lockState: 0, evaluateState: 1, ...fields }) as OrderDetail

test.each<[string, Partial<OrderDetail>]>([
  ['修改地址 取消订单 去付款', { orderState: 10 }],
  ['取消订单 去付款', { orderState: 10, deliverMethod: 3 }],
  ['', { orderState: 15, deliverMethod: 3 }],
  ['修改地址', { orderState: 20 }],
  ['', { orderState: 20, stockState: 2 }],
  ['', { orderState: 20, stockState: 1, deliverMethod: 2 }],
  ['查看物流 确认收货', { orderState: 30 }],
  ['查看物流', { orderState: 30, lockState: 1 }],
  ['', { orderState: 30, deliverMethod: 3 }],
  ['确认收货', { orderState: 30, deliverMethod: 3, isSelfDelivery: 1 }],
  ['提货凭证', { orderState: 30, deliverMethod: 2 }],
  ['去使用', { orderState: 30, deliverMethod: 2, isVirtualGoods: 2, effectiveState: 2 }],
  ['', { orderState: 30, deliverMethod: 2, isVirtualGoods: 2, effectiveState: 1 }],
  ['', { orderState: 30, deliverMethod: 2, isVirtualGoods: 2, effectiveState: 2, verifyInfo: { isNeedVerify: 0 } }],
  ['查看物流', { orderState: 31 }],
  ['查看物流 申请发票 评价', { orderState: 40 }],
  ['查看物流 申请发票', { orderState: 40, evaluateState: 3 }],
  ['删除订单', { orderState: 0 }],
  ['', {}],
])('offers "%s" for %j', (texts, fields) => {
  expect(barButtons(order(fields)).map(({ text }) => text).join(' ')).toBe(texts)
})

const presale = (presellInfo: OrderDetail['presellInfo'], orderSubState: DepositState = 102) =>
  order({ orderState: 10, orderType: 103, orderSubState, presellInfo: { isAllPay: 0, ...presellInfo } })
const ladder = (ladderGroupDetailInfo: OrderDetail['ladderGroupDetailInfo'], orderSubState: DepositState = 102) =>
  order({ orderState: 10, orderType: 105, orderSubState, ladderGroupDetailInfo })

test.each<[string, OrderDetail, { canPay: boolean, paysBalance: boolean, loses: boolean }]>([
  ['a presale deposit', presale({}, 101), { canPay: true, paysBalance: false, loses: false }],
  ['a presale before its balance is due', presale({ remainEndTime: 900, isStartRemainPay: false }), { canPay: false, paysBalance: true, loses: false }],
  ['a presale that keeps the deposit', presale({ remainEndTime: 900, isStartRemainPay: false, isRefundDeposit: false }), { canPay: false, paysBalance: true, loses: true }],
  ['a presale balance', presale({ remainEndTime: 900, isStartRemainPay: true }), { canPay: true, paysBalance: true, loses: true }],
  ['a ladder deposit', ladder({}, 101), { canPay: true, paysBalance: false, loses: false }],
  ['a ladder group before its balance is known', ladder({ depositRemainTime: 60 }), { canPay: false, paysBalance: false, loses: true }],
  ['a ladder balance', ladder({ depositRemainTime: 0, isRefundDeposit: true }), { canPay: true, paysBalance: true, loses: false }],
])('offers the right payment for %s', (_, deposit, { canPay, paysBalance, loses }) => {
  const isOffered = (isAllowed: boolean) => barButtons(deposit, isAllowed).some(({ action }) => action === 'pay')
  expect([isOffered(true), isBalanceDue(deposit), losesDeposit(deposit), isOffered(false)]).toEqual([canPay, paysBalance, loses, false])
})
