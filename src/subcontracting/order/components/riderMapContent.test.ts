import { describe, expect, it } from 'vitest'
import { riderMapContent } from './riderMapContent'

const track = {
  storeLatitude: 30, storeLongitude: 120, latitude: '30.2', longitude: '120.4', riderLatitude: 30.1, riderLongitude: 120.1, riderState: 40, distance: 1234,
} as const
const content = (changes = {}) => riderMapContent({ ...track, ...changes }, { size: 48, receiver: '收货地址' })
const titles = (changes = {}) => content(changes).markers.map(({ callout }) => callout)

describe('the delivery map', () => {
  it('shows the route from the rider to the buyer, centred on the rider', () => {
    const { markers, center, polyline } = content()
    expect(markers.map(({ id }) => id)).toEqual([1, 2, 3])
    expect(center).toEqual({ latitude: 30.1, longitude: 120.1 })
    expect(polyline).toMatchObject([{ points: [{ latitude: 30.1, longitude: 120.1 }, { latitude: 30.2, longitude: 120.4 }], color: '#35D463' }])
  })

  it.each([
    [1234, 40, '距离用户1.23公里'],
    [1000, 20, '距离用户1.00公里'],
    [999.6, 30, '距离用户1000m'],
    ['356.6', 40, '距离用户357m'],
    [0, 40, '骑手'],
    ['-', 40, '骑手'],
    [800, 10, '骑手'],
    [800, undefined, '骑手'],
  ])('labels a rider %s m away in state %s with "%s"', (distance, riderState, title) => {
    expect(titles({ distance, riderState })).toEqual(['商家', '收货地址', title])
  })

  it('is centred between store and buyer while the rider\'s position is unknown', () => {
    const { markers, center, polyline } = content({ riderLatitude: 0, riderLongitude: 0 })
    expect([markers.length, polyline]).toEqual([2, []])
    expect([center.latitude, center.longitude]).toEqual([expect.closeTo(30.1), expect.closeTo(120.2)])
    expect(riderMapContent({}, { size: 48, receiver: '' })).toEqual({ markers: [], polyline: [], center: { latitude: 30.274, longitude: 120.155 } })
  })

  it('shows no route before a rider has accepted the order', () => {
    expect(content({ riderState: 10 }).polyline).toEqual([])
  })

  it('shows a default picture for a store without a logo', () => {
    expect(content().markers[0]!.iconPath).toMatch('o2o/shangjia.png')
    expect(content({ storeLogo: 'https://pictures.example/logo.png' }).markers[0]).toMatchObject({ iconPath: 'https://pictures.example/logo.png', fallbackIcon: expect.stringMatching('o2o/shangjia.png') })
  })
})
