import { describe, expect, it } from 'vitest'
import type { CheckoutCoupon, OrderConfirmResult } from '@/api/business'
import type { GoodsKind } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { StoreDetail } from '@/api/seller'
import { getPreferredAddress } from '@/components/checkout/addresses'
import { pointsLine } from '@/components/checkout/points'
import { closedInfoOf, closedMessage, hoursOf, isClosed } from './closedStore'
import { toggled, valueOf } from './coupons'
import { groupsOf, shownOf } from './groups'
import { firstMethod } from './sameCity'
import { isNothingLeft } from './useCheck'

it.each([
  ['the same-city place before all others', '3', 4, 4],
  ['the address chosen last', '3', undefined, 3],
  ['the default one when the chosen one is gone', 99, undefined, 2],
])('sends to %s', (_, chosenId, areaId, expected) => {
  const rows = [{ addressId: 1 }, { addressId: 2, isDefault: 1 }, { addressId: 3 }, { addressId: 4 }] as MemberAddress[]
  expect(getPreferredAddress(rows, chosenId, areaId)?.addressId).toBe(expected)
  expect(getPreferredAddress([], chosenId, areaId)).toBeUndefined()
})

describe('a same-city store', () => {
  it.each<[string, GoodsKind, string | undefined, number]>([
    ['3,2', 1, '2', 2], ['3,2', 1, undefined, 3], ['2,3', 1, '1', 3], [' 2 ', 1, '1', 2], ['3', 1, '2', 3], ['3', 2, '1', 2],
  ])('with the ways "%s" begins, for goods of kind %i and a wish for %s, with %i', (deliveryMethod, isVG, mType, expected) => {
    expect(firstMethod({ deliveryMethod } as StoreDetail, isVG, mType)).toBe(expected)
  })

  it('is closed when the newest answer says so', () => {
    const answer = { storeGroupList: [{ storeId: 1 }, { storeClosed: false, storeClosedMessage: '' }] }
    expect(closedInfoOf(answer)).toEqual({ storeClosed: false })
    expect([isClosed(closedInfoOf(answer), { close: true }), isClosed({}, { close: true }), isClosed({ storeClosed: true })]).toEqual([false, true, true])
    expect(closedInfoOf(undefined)).toEqual({})
  })

  it('tells in lines why, and when it is open', () => {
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
  ])('for a freight of 10 with %j ticked: %s', (codes, code, expected) => {
    expect(toggled(coupons, codes, code, 10)).toEqual(expected)
  })
  it.each([[4, undefined, '免运费'], [4, 5, '5元'], [2, 8.5, '8.5折'], [1, '20', '20元']])('of kind %i worth %s read %s', (couponType, value, text) => {
    expect(valueOf({ couponType, value } as CheckoutCoupon).join('')).toBe(text)
  })
})

it.each<[string, number, string, boolean, string]>([
  ['in an order that is too small', 49, '10', false, '订单金额：49，满50.00可用'],
  ['where their share is large', 49, '200', false, '当前积分：6200，满100可用'],
  ['in an order that is just large enough', 50, '10', true, '可用积分：6200'],
])('tells of points %s', (_, totalAmount, share, isUsable, text) => {
  const { parts, ...line } = pointsLine({ totalAmount, memberIntegral: 6200, integralScale: 100, chosen: 0 }, ['1', '100', '50', share])
  expect([line.isUsable, parts.join('')]).toEqual([isUsable, text])
})
it('lets points be taken back that have made the sum small', () => {
  expect(pointsLine({ totalAmount: '48.50', memberIntegral: 6200, integralScale: 100, chosen: 150 }, ['1', '100', '50', '10'])).toEqual({ isUsable: true, parts: ['积分抵现', '：¥1.5'] })
})

describe('an order that is calculated anew', () => {
  const part = (storeId: number, price: number) => ({ storeId, shopType: 1, productList: [{ goodsName: '沙发', buyNum: 1, price }], availableCouponList: [{ couponCode: `c${storeId}`, checked: true }, { couponCode: 'other' }] })
  const orderOf = (parts: ReturnType<typeof part>[], totalAmount = 10) => {
    const allData = { storeGroupList: parts, totalAmount } as unknown as OrderConfirmResult
    return { allData, goodsData: groupsOf(allData, { o2o_methodType: 0, goodsData: [] }) }
  }
  it('keeps each remark with its store', () => {
    const { goodsData } = orderOf([part(1, 10), part(2, 20)])
    goodsData.forEach((group) => group.remark = `给${group.storeId}`)
    expect(groupsOf(orderOf([part(2, 20), part(3, 30)]).allData, { o2o_methodType: 0, goodsData })).toMatchObject([{ storeCouponCode: 'c2', remark: '给2' }, { remark: '' }])
  })
  it.each<[string, ReturnType<typeof orderOf>, boolean]>([
    ['the same again', orderOf([part(1, 10)]), true],
    ['another sum', orderOf([part(1, 10)], 12), false],
    ['other goods for the same sum', orderOf([part(1, 5), part(2, 5)]), false],
  ])('is what was shown, or not: %s', (_, order, isSame) => {
    expect(shownOf(order) === shownOf(orderOf([part(1, 10)]))).toBe(isSame)
  })
})

const limit = (...left: (number | undefined)[]) => ({ state: 267, msg: '', data: { state: 6, limitAdjusted: true, adjustmentList: left.map((effectiveNum) => ({ effectiveNum })) } })
it.each([
  [{ state: 255, msg: '请选择要购买的商品！', data: null }, true],
  [{ state: 255, msg: '库存不足', data: null }, false],
  [limit(0, 0), true], [limit(0, 1), false], [limit(), false], [limit(undefined), false],
])('%j: nothing is left is %s', (answer, expected) => {
  expect(isNothingLeft(answer as Parameters<typeof isNothingLeft>[0])).toBe(expected)
})
