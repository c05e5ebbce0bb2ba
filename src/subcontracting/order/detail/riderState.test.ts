import { describe, expect, it } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { riderCard } from './riderState'

const card = (order: Partial<OrderDetail>, track?: Parameters<typeof riderCard>[1]) => riderCard(order as OrderDetail, track)
const riding = { orderState: 30, riderState: 40 } as const
const own = { orderState: 30, isSelfDelivery: 1, deliverName: '小周' } as const

describe('the card of a same-city delivery', () => {
  it.each([
    ['completed, whatever the track says', card({ orderState: 40 }, { riderState: 40 }), '订单已完成', '骑手已将包裹送至楼栋门口'],
    ['delivered a moment ago', card({ orderState: 30, riderState: 50 }), '订单已完成', '骑手已将包裹送至楼栋门口'],
    ['brought by the store', card({ ...own, orderState: 40 }), '订单已完成', '商家自送成功'],
    ['being brought by the store', card(own), '商家配送中', '商家正在为您配送'],
    ['with a rider', card(riding), '骑手配送中', ''],
    ['with a rider whose state the mall words itself', card(riding, { riderStateValue: '即将送达' }), '即将送达', ''],
    ['with a rider who has got further than the order', card({ orderState: 20, riderState: 20 }, { riderState: 30 }), '骑手已到店', ''],
  ])('%s', (_, { stateTitle, stateDesc }, title, text) => {
    expect([stateTitle, stateDesc]).toEqual([title, text])
  })

  it('marks the steps that are done', () => {
    expect(card(riding, { riderState: 30 }).progress.map(({ isDone, isActive }) => [isDone, isActive])).toEqual([[true, false], [true, true], [false, false], [false, false]])
    expect([card(own).progress, card({ orderState: 40, riderState: 50 }).progress]).toEqual([[], []])
  })

  it.each([
    [undefined, '18:30', '18:30'],
    ['18:40', '18:30', '18:40'],
    ['', '18:30', '-'],
    [undefined, undefined, '-'],
  ])('tells the arrival: track %j, order %j', (ofTrack, ofOrder, arrival) => {
    expect(card({ ...riding, estimatedArrivalClockTime: ofOrder }, { estimatedArrivalClockTime: ofTrack }).arrival).toBe(arrival)
  })

  it('names who brings it and whom to call', () => {
    expect(card(own)).toMatchObject({ name: '小周', logistic: '商家自送', contactText: '联系商家', contactPhone: '' })
    const order = { ...riding, riderInfo: { riderName: '赵师傅', riderPhone: '139' }, deliverMobile: '138' }
    expect(card(order)).toMatchObject({ name: '赵师傅', logistic: '三方配送', contactText: '联系骑手', contactPhone: '139' })
    expect(card(order, { riderName: '钱师傅', riderPhone: 137, logisticName: '蜂速' })).toMatchObject({ name: '钱师傅', logistic: '蜂速', contactPhone: '137' })
  })
})
