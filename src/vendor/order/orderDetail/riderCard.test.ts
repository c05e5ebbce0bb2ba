import { describe, expect, it } from 'vitest'
import type { RiderTrack } from '@/api/delivery'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { hasRiderCard, isOnMap, riderCard } from './riderCard'
import { riderLabel, riderMarkers } from './riderMap'

const coming = { deliverMethod: 3, orderState: 20, riderState: 20, riderStateValue: '骑手正赶往商家', stockState: 2, pickupTime: '今天 18:00' } as SellerOrderDetail
const own = { deliverMethod: 3, orderState: 30, riderState: 0, isSelfDelivery: 1, deliverName: '小周', deliverMobile: '139', pickupTime: '今天 18:00' } as SellerOrderDetail

describe('the rider\'s card', () => {
  it.each<[SellerOrderDetail, boolean, boolean]>([
    [coming, true, true],
    [{ ...coming, riderState: 10 }, false, false],
    [{ ...coming, orderState: 30, riderState: 40 }, true, true],
    [own, true, false],
    [{ ...own, orderState: 40 }, false, false],
    [{ ...coming, deliverMethod: 1 }, false, false],
  ])('of %j', (order, hasCard, hasMap) => {
    expect([hasRiderCard(order), isOnMap(order)]).toEqual([hasCard, hasMap])
  })

  it('shows the store\'s own courier without an arrival time', () => {
    expect(riderCard(own, {})).toMatchObject({ state: '商家自送', courier: '商家正在为您配送，配送员：小周', arrival: '', name: '小周', tag: '商家自送', phone: '139' })
  })

  it('prefers the tracking data to the order\'s data', () => {
    const order: SellerOrderDetail = { ...coming, riderInfo: { riderName: '老钱', riderPhone: '1' }, stockState: 1, stockStateValue: '备货中' }
    expect(riderCard(order, {})).toMatchObject({ state: '备货中、骑手正赶往商家', name: '老钱', phone: '1', tag: '三方配送', arrival: '预计送达今天 18:00' })
    expect(riderCard(order, { riderName: '小赵', riderPhone: '2', logisticName: '蜂速' })).toMatchObject({ name: '小赵', phone: '2', tag: '蜂速' })
  })
})

describe('the rider\'s map', () => {
  const track: RiderTrack = { riderLongitude: 120, riderLatitude: '30', storeLongitude: 121, storeLatitude: 30, longitude: 122, latitude: 30, riderState: 20, distance: 800, estimatedArrivalTime: 5 }
  const label = (changes: RiderTrack) => riderLabel({ ...track, ...changes })?.map(({ text }) => text).join('')

  it.each<[RiderTrack, string | undefined]>([
    [{}, '距商家 800m | 5分钟'],
    [{ distance: 0 }, undefined],
    [{ riderState: 30 }, '骑手已到店\n订单即将送出'],
    [{ riderState: 40, distance: 0 }, '距离您  | 5分钟'],
    [{ riderState: 40, estimatedArrivalTime: 0 }, '距离您 800m'],
    [{ riderState: 50 }, undefined],
  ])('%j has the label %s', (changes, text) => {
    expect(label(changes)).toBe(text)
  })

  it('shows no store while the rider is there, and nothing without the rider\'s position', () => {
    const ids = (changes: RiderTrack) => riderMarkers({ ...track, ...changes }).map(({ id }) => id)
    expect(ids({})).toEqual(['store', 'buyer', 'rider'])
    expect(ids({ riderState: 30 })).toEqual(['buyer', 'rider'])
    expect(ids({ riderLatitude: 0 })).toEqual([])
  })
})
