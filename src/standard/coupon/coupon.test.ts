import { expect, test } from 'vitest'
import type { Money } from '@/api/goods'
import type { CouponType } from '@/api/promotion'
import { getCouponUseRangeText, isTakeawayCoupon } from './couponUseRange'
import { couponWorth } from './couponWorth'

test.each([
  [{ useRange: 2 }, true, '外卖券'],
  [{ useRange: 1, useRangeValue: ' 外卖券 ' }, true, '外卖券'],
  [{ useRange: 2, useRangeValue: ' 指定门店 ' }, true, '指定门店'],
  [{ useRange: 1, useRangeValue: '' }, false, '购物券'],
  [{ useRange: 1, useRangeValue: 0 as never }, false, '购物券'],
])('%j is a takeaway coupon: %s, with the label "%s"', (coupon, isTakeaway, text) => {
  expect([isTakeawayCoupon(coupon), getCouponUseRangeText(coupon)]).toEqual([isTakeaway, text])
})

test.each<[CouponType, Money, boolean, string]>([
  [1, 10, false, '¥10'],
  [1, 10, true, '¥10.00'],
  [3, '8.8', false, '¥8.80'],
  [2, 8, false, '8.0折'],
  [2, '8.5', true, '8.5折'],
  [4, '0.00', true, '免运费'],
  [4, 5, true, '¥5'],
  [4, '5.5', false, '¥5.50'],
])('a coupon of type %s with the value %s (always with cents: %s) shows %s', (couponType, publishValue, hasCents, text) => {
  const { sign = '', whole, rest = '', unit = '' } = couponWorth({ couponType, publishValue }, hasCents)
  expect(sign + whole + rest + unit).toBe(text)
})
