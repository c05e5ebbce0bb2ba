import { expect, test } from 'vitest'
import type { CouponType } from '@/api/promotion'
import { acStateOf, afterDraw, isShaken, lightSteps, obstacleTo, placesOf, targetOf, turnTo, worthOf } from './rules'
import { scratchedArea } from './scratched'

const activity = { drawId: 1, drawType: 1 as const, drawTypeValue: '', startTime: '2026-05-01 10:00:00', endTime: '2026-05-02 10:00:00', ruleType: 1, ruleNum: 3, integralUse: 10 }
const at = (hour: number) => new Date(2026, 4, 1, hour).getTime()

test.each([[at(10) - 1, 'upcoming'], [at(10), 'running'], [at(34), 'running'], [at(34) + 1, 'over']])('at %i the lottery is %s', (now, flag) => {
  expect(acStateOf(activity, now).flag).toBe(flag)
})

test.each([
  [{}, undefined],
  [{ remainNum: 0, integral: 500 }, '您的抽奖次数已用完'],
  [{ remainNum: 1, integral: 9 }, '您的抽奖积分不足'],
  [{ remainNum: 1, integral: 10 }, undefined],
])('the reason against a draw with %j is: %s', (standing, expected) => {
  expect(obstacleTo(standing, activity)).toBe(expected)
})

test('updates the points and the remaining draws after a draw', () => {
  const standing = { integral: 50, remainNum: 1 }
  expect(afterDraw(standing, { isPrize: 1, prizeType: 1, prizeName: '', description: '20积分' }, 10)).toEqual({ integral: 60, remainNum: 0 })
  expect(afterDraw(standing, { isPrize: 1, prizeType: 2, prizeName: '', description: '5元券' }, 0)).toEqual({ integral: 50, remainNum: 0 })
})

test.each<[{ prizeType: number, couponType?: CouponType, publishValue?: number, description?: string }, number | undefined, string]>([
  [{ prizeType: 1, description: '10积分' }, 10, '积分'],
  [{ prizeType: 2, couponType: 1, description: '5.5元' }, 5.5, '元优惠券'],
  [{ prizeType: 2, couponType: 2, publishValue: 85 }, 8.5, '折优惠券'],
  [{ prizeType: 2, couponType: 4, publishValue: 5 }, 5, '元运费券'],
  [{ prizeType: 2, couponType: 4 }, undefined, '免运费券'],
])('%j is worth %s%s', (result, value, unit) => {
  expect(worthOf({ isPrize: 1, prizeName: '', ...result })).toEqual({ ...value !== undefined && { value }, unit })
})

const prizes = (count: number) => Array.from({ length: count }, (_, index) => ({ prizeId: index + 1, prizeName: `${index + 1}`, prizeType: 1 }))

test.each([
  [3, [1, 2, 3, 1, 2, 3]],
  [8, [1, 2, 3, 4, 5, 6]],
  [0, [-1, -1, -1, -1, -1, -1]],
])('distributes %i prizes over the fields', (count, ids) => {
  const places = placesOf({ ...activity, drawPrizeVOList: prizes(count) }, true)
  expect(places.filter((_, index) => index % 2 === 0).map(({ prizeId }) => prizeId)).toEqual(ids)
})

test('stops at the first field of the prize, at a field without a prize, or nowhere for an unknown prize', () => {
  const places = placesOf({ ...activity, drawPrizeVOList: prizes(8) }, true)
  const target = (isPrize: number, prizeId?: string) => targetOf(places, { isPrize, prizeId, prizeName: '' })
  expect([target(1, '2'), target(0), target(1, '7')]).toEqual([2, 1, -1])
})

test('the light runs four laps and slows down in the last', () => {
  const steps = lightSteps(1)
  expect(steps).toHaveLength(50)
  expect(steps.slice(34, 39)).toEqual([80, 80, 100, 120, 140])
})

test('the wheel turns on from its present angle to the prize\'s sector', () => {
  expect(turnTo(0, 3, 10)).toBe(4570)
  expect(turnTo(4570, 0, 1) % 360).toBe(331)
})

test.each([[1.2, 400, false], [16, 400, true]])('a change of %f within %i ms counts as shaking: %s', (change, elapsed, expected) => {
  expect(isShaken({ x: 0, y: 0, z: 9.8 }, { x: change, y: 0, z: 9.8 }, elapsed)).toBe(expected)
})

test('counts each scratched part of the cover only once', () => {
  const area = scratchedArea(100, 50)
  area.scratch(20, 20, 40)
  area.scratch(20, 20, 40)
  expect(area.share()).toBe(32)
  area.scratch(-500, 20, 40)
  expect(area.share()).toBe(32)
})
