import { describe, expect, it } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { riderCard } from './riderState'

const card = (order: Partial<OrderDetail>, track?: Parameters<typeof riderCard>[1]) => riderCard(order as OrderDetail, track)
const riding = { orderState: 30, riderState: 40 } as const
const own = { orderState: 30, isSelfDelivery: 1, deliverName: '小周' } as const

describe('the card of a same-city delivery', () => {
  it.each([
    ['shows a completed order as completed, whatever the tracking data say', card({ orderState: 40 }, { riderState: 40 }), '订单已完成', '骑手已将包裹送至楼栋门口'],
    ['shows an order as completed once the rider has delivered it', card({ orderState: 30, riderState: 50 }), '订单已完成', '骑手已将包裹送至楼栋门口'],
    ['names the store that has delivered the order itself', card({ ...own, orderState: 40 }), '订单已完成', '商家自送成功'],
    ['names the store that is delivering the order itself', card(own), '商家配送中', '商家正在为您配送'],
    ['shows the rider\'s state', card(riding), '骑手配送中', ''],
    ['prefers the server\'s text for the rider\'s state', card(riding, { riderStateValue: '即将送达' }), '即将送达', ''],
    ['prefers the rider\'s newer state in the tracking data', card({ orderState: 20, riderState: 20 }, { riderState: 30 }), '骑手已到店', ''],
  ])('%s', (_, { stateTitle, stateDesc }, title, text) => {
    expect([stateTitle, stateDesc]).toEqual([title, text])
  })

  it('marks the completed steps', () => {
    expect(card(riding, { riderState: 30 }).progress.map(({ isDone, isActive }) => [isDone, isActive])).toEqual([[true, false], [true, true], [false, false], [false, false]])
    expect([card(own).progress, card({ orderState: 40, riderState: 50 }).progress]).toEqual([[], []])
  })

  it.each([
    [undefined, '18:30', '18:30'],
    ['18:40', '18:30', '18:40'],
    ['', '18:30', '-'],
    [undefined, undefined, '-'],
  ])('for the arrival %j in the tracking data and %j in the order, shows "%s"', (ofTrack, ofOrder, arrival) => {
    expect(card({ ...riding, estimatedArrivalClockTime: ofOrder }, { estimatedArrivalClockTime: ofTrack }).arrival).toBe(arrival)
  })

  it('names the courier and whom to call', () => {
    expect(card(own)).toMatchObject({ name: '小周', logistic: '商家自送', contactText: '联系商家', contactPhone: '' })
    const order = { ...riding, riderInfo: { riderName: '赵师傅', riderPhone: '139' }, deliverMobile: '138' }
    expect(card(order)).toMatchObject({ name: '赵师傅', logistic: '三方配送', contactText: '联系骑手', contactPhone: '139' })
    expect(card(order, { riderName: '钱师傅', riderPhone: 137, logisticName: '蜂速' })).toMatchObject({ name: '钱师傅', logistic: '蜂速', contactPhone: '137' })
  })
})
