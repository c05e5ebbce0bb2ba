import { describe, expect, it } from 'vitest'
import type { CheckoutCoupon, OrderConfirmResult } from '@/api/business'
import type { GoodsKind } from '@/api/goods'
import type { StoreDetail } from '@/api/seller'
import { pointsLine } from '@/components/checkout/points'
import { closedInfoOf, closedMessage, hoursOf, isClosed } from './closedStore'
import { toggled, valueOf } from './coupons'
import { groupsOf, shownOf } from './groups'
import { firstMethod } from './sameCity'
import { isNothingLeft } from './useCheck'

describe('a same-city store', () => {
  it.each<[string, GoodsKind, string | undefined, number]>([
    ['3,2', 1, '2', 2], ['3,2', 1, undefined, 3], ['2,3', 1, '1', 3], [' 2 ', 1, '1', 2], ['3', 1, '2', 3], ['3', 2, '1', 2],
  ])('with the delivery methods "%s", goods of type %i and the requested method %s, starts with method %i', (deliveryMethod, isVG, mType, expected) => {
    expect(firstMethod({ deliveryMethod } as StoreDetail, isVG, mType)).toBe(expected)
  })

  it('is closed if the latest response says so', () => {
    const answer = { storeGroupList: [{ storeId: 1 }, { storeClosed: false, storeClosedMessage: '' }] }
    expect(closedInfoOf(answer)).toEqual({ storeClosed: false })
    expect([isClosed(closedInfoOf(answer), { close: true }), isClosed({}, { close: true }), isClosed({ storeClosed: true })]).toEqual([false, true, true])
    expect(closedInfoOf(undefined)).toEqual({})
  })

  it('shows in separate lines why it is closed and when it is open', () => {
    expect(closedMessage({ storeClosedMessage: '已打烊。 明天见。' })).toEqual(['已打烊。', '明天见。'])
    expect(hoursOf({ businessTimeText: '周一 9-12；周二 9-12;' })).toEqual(['周一 9-12', '周二 9-12'])
    const timeList = [{ startTime: '09:00', endTime: '12:00' }, { startTime: '14:00' }]
    expect(hoursOf({}, { businessTimeInfo: [{ weeks: '周一', timeList }, { weeks: '周二' }] } as StoreDetail)).toEqual(['周一：09:00-12:00；14:00'])
  })
})

describe('coupons', () => {
  const coupons = [['five', 5], ['eight', 8], ['two', 2]].map(([couponCode, discount]) => ({ couponCode, discount }) as CheckoutCoupon)
  it.each([
    [['five'], 'eight', ['five', 'eight']],
    [['five', 'eight'], 'two', undefined],
    [['five', 'eight'], 'eight', ['five']],
  ])('for a delivery fee of 10 and with %j selected, a tap on "%s" selects %j', (codes, code, expected) => {
    expect(toggled(coupons, codes, code, 10)).toEqual(expected)
  })
  it.each([[4, undefined, '免运费'], [4, 5, '5元'], [2, 8.5, '8.5折'], [1, '20', '20元']])('of type %i with the value %s show "%s"', (couponType, value, text) => {
    expect(valueOf({ couponType, value } as CheckoutCoupon).join('')).toBe(text)
  })
})

it.each<[string, number, string, boolean, string]>([
  ['for an order below the minimum', 49, '10', false, '订单金额：49，满50.00可用'],
  ['for an order below the minimum with a high usable share', 49, '200', false, '当前积分：6200，满100可用'],
  ['for an order that just reaches the minimum', 50, '10', true, '可用积分：6200'],
])('shows the right text about points %s', (_, totalAmount, share, isUsable, text) => {
  const { parts, ...line } = pointsLine({ totalAmount, memberIntegral: 6200, integralScale: 100, chosen: 0 }, ['1', '100', '50', share])
  expect([line.isUsable, parts.join('')]).toEqual([isUsable, text])
})
it('still lets the buyer remove points that have reduced the total below the minimum', () => {
  expect(pointsLine({ totalAmount: '48.50', memberIntegral: 6200, integralScale: 100, chosen: 150 }, ['1', '100', '50', '10'])).toEqual({ isUsable: true, parts: ['积分抵现', '：¥1.5'] })
})

describe('a recalculated order', () => {
  const part = (storeId: number, price: number) => ({ storeId, shopType: 1, productList: [{ goodsName: '沙发', buyNum: 1, price }], availableCouponList: [{ couponCode: `c${storeId}`, checked: true }, { couponCode: 'other' }] })
  const orderOf = (parts: ReturnType<typeof part>[], totalAmount = 10) => {
    const allData = { storeGroupList: parts, totalAmount } as unknown as OrderConfirmResult
    return { allData, goodsData: groupsOf(allData, []) }
  }
  it('keeps each remark with its store', () => {
    const { goodsData } = orderOf([part(1, 10), part(2, 20)])
    goodsData.forEach((group) => group.remark = `给${group.storeId}`)
    expect(groupsOf(orderOf([part(2, 20), part(3, 30)]).allData, goodsData)).toMatchObject([{ storeCouponCode: 'c2', remark: '给2' }, { remark: '' }])
  })
  it.each<[string, ReturnType<typeof orderOf>, boolean]>([
    ['nothing has changed', orderOf([part(1, 10)]), true],
    ['the total has changed', orderOf([part(1, 10)], 12), false],
    ['the goods have changed, but not the total', orderOf([part(1, 5), part(2, 5)]), false],
  ])('is compared with the displayed one: %s', (_, order, isSame) => {
    expect(shownOf(order) === shownOf(orderOf([part(1, 10)]))).toBe(isSame)
  })
})

const limit = (...left: (number | undefined)[]) => ({ state: 267, msg: '', data: { state: 6, limitAdjusted: true, adjustmentList: left.map((effectiveNum) => ({ effectiveNum })) } })
it.each([
  [{ state: 255, msg: '请选择要购买的商品！', data: null }, true],
  [{ state: 255, msg: '库存不足', data: null }, false],
  [limit(0, 0), true], [limit(0, 1), false], [limit(), false], [limit(undefined), false],
])('the response %j means that no goods are left: %s', (answer, expected) => {
  expect(isNothingLeft(answer as Parameters<typeof isNothingLeft>[0])).toBe(expected)
})
