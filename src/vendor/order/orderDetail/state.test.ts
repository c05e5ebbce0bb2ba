import { describe, expect, it } from 'vitest'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { linesOf, stepsOf, titleOf } from './state'

const express: Partial<SellerOrderDetail> = { deliverMethod: 1, shopType: 1, isVirtualGoods: 1, orderStateValue: '…' }
const service: Partial<SellerOrderDetail> = { ...express, orderState: 30, deliverMethod: 2, shopType: 2, isVirtualGoods: 2, orderStateValue: '待使用' }

describe('title and text of an order', () => {
  it.each<[Partial<SellerOrderDetail>, string, string]>([
    [{ ...express, orderState: 10 }, '…', '5分后未付款，订单将自动取消'],
    [{ ...express, orderState: 20, deliverMethod: 2 }, '…', '买家已付款，请尽快完成备货'],
    [{ ...express, orderState: 31, orderNum: 4 }, '…', '下单数量4，已发数量0'],
    [{ ...express, orderState: 30, deliverMethod: 2 }, '待提货', '商品已完成备货，等待买家提货'],
    [{ ...service, effectiveState: 1, effectiveTime: '明天' }, '待使用', '未生效，生效时间：明天'],
    [{ ...service, effectiveState: 2, expireTime: '明年' }, '待使用', '已生效，到期时间：明年'],
    [{ ...service, effectiveState: 2 }, '待使用', '已生效，长期有效'],
    [{ ...express, orderState: 40, deliverMethod: 3, storeRemark: '放在门口' }, '订单完成', '放在门口'],
    [{ ...express, orderState: 0, refuseReason: '缺货', refuseRemark: '抱歉' }, '订单已取消', '取消原因：缺货,抱歉'],
    [{ ...express, orderState: 15 }, '', ''],
  ])('of %j', (order, title, line) => {
    expect([titleOf(order as SellerOrderDetail), linesOf(order as SellerOrderDetail, '5分').join('|')]).toEqual([title, line])
  })
})

describe('the steps of an order', () => {
  const marks = (orderState: number, more: Partial<SellerOrderDetail> = {}) => stepsOf({ ...express, ...more, orderState } as SellerOrderDetail)
    .map(({ text, isReached, isLit }) => `${text}${isLit ? '!' : isReached ? '' : '?'}`).join(' ')

  it.each([
    [10, '提交订单! 付款成功? 商品发货? 订单完成?'],
    [31, '提交订单! 付款成功! 商品发货! 订单完成?'],
    [50, '提交订单! 交易关闭!'],
    // The store hasn't accepted the order yet.
    [15, '提交订单 付款成功 商品发货 订单完成'],
  ])('in state %i', (orderState, texts) => {
    expect(marks(orderState)).toBe(texts)
  })

  it('have their times in order, without superfluous ones', () => {
    const orderLogs = ['1', '2', '3'].map((logTime) => ({ logTime }))
    expect(stepsOf({ ...express, orderState: 0, orderLogs } as SellerOrderDetail).map(({ time }) => time)).toEqual(['1', '2'])
    expect(marks(30, { deliverMethod: 2 })).toContain('等待提货!')
  })
})
