import { expect, test } from 'vitest'
import type { StoreCoupon } from '@/api/promotion'
import { distanceText } from './distanceText'
import { oldPriceOf, salePriceOf, soldOf } from './goodsCard'
import { addressOf, hoursOf, kilometreText } from './pickupPoint'
import { posterInfo } from './share/posterInfo'
import { canReceive } from './storeCoupon'

test.each([
  [{ goodsPrice: 10, productPrice: 12, marketPrice: 15 }, 10, '15.00'],
  [{ goodsPrice: 0, productPrice: 12, marketPrice: '15' }, 0, '15.00'],
  [{ goodsPrice: '', productPrice: 12, marketPrice: 12 }, 12, undefined],
  [{ marketPrice: 15 }, 15, undefined],
  [{}, undefined, undefined],
])('the price of %j is %s, and the old price is %s', (goods, price, old) => {
  expect([salePriceOf(goods), oldPriceOf(goods)]).toEqual([price, old])
})

test('shows the actual number of sales if it is known, even if it is 0', () => {
  expect([soldOf({ actualSales: 0, saleNum: 9 }), soldOf({ saleNum: 9 })]).toEqual([0, 9])
})

test.each([[1500, '1.5km'], ['2500', '2.5km'], [1000, '1000m'], [999.6, '1000m'], [12.6, '13m'], [0, '0m'], ['', '0m'], [undefined, '0m']])('shows %j metres as %s', (metres, text) => {
  expect(distanceText(metres)).toBe(text)
})
test.each([[0.35, '350.0m'], ['2.6', '3km'], [1, '1km']])('shows %s kilometres as %s', (distance, text) => {
  expect(kilometreText(distance)).toBe(text)
})

test('a poster\'s code opens the shared product, but not the quantity that the user has chosen', () => {
  const { url } = posterInfo('point', {}, { path: '/standard/point/product/detail', query: { productId: '7', number: '3' } })
  expect(url).toMatch(/standard\/point\/product\/detail\?productId=7$/)
})

const coupon: StoreCoupon = { couponId: 1, couponContent: '满29减5', state: 3, remainNum: 2, limitReceive: 1, receivedNum: 0, receivedState: 1 }
test.each<[Partial<StoreCoupon>, boolean]>([
  [{}, true],
  [{ state: 2 }, false],
  [{ remainNum: 0 }, false],
  [{ receivedNum: 1 }, false],
  [{ receivedNum: 1, limitReceive: 0, receivedState: 2 }, true],
])('a coupon with %j can be received: %s', (fields, can) => {
  expect(canReceive({ ...coupon, ...fields })).toBe(can)
})

test('shows the address and the opening hours of a pickup point', () => {
  const businessTimeInfo = [{ weeks: '周一,周二', timeList: [{ startTime: '09:00', endTime: '18:00' }, { startTime: '19:00' }] }]
  expect(addressOf({ addressAll: '文化广场#@#中山北路', detailAddress: '1层' })).toBe('文化广场中山北路1层')
  expect(hoursOf({ businessTimeInfo })).toEqual(['周一 周二 09:00-18:00,19:00'])
  expect(hoursOf({ businessTimeInfo, businessTimeType: 1, businessTimeTypeValue: '全天' })).toEqual(['全天'])
  expect(hoursOf({ businessTimeTypeValue: '全天' })).toEqual(['全天'])
})
