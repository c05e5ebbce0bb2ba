import { expect, it } from 'vitest'
import type { PresaleType } from '@/api/business'
import type { ActivityState } from '@/api/promotion'
import { ladderProcess, mostOf, runState, workingPrices, type ActivityInfo } from './activity'
import { priceToSend, type PinButState } from './priceToSend'

const product = { productId: 1, productPrice: 100, productStock: 50 }
const withSuper = { ...product, superPrice: 80 }
const now = new Date(2025, 5, 1, 10).getTime()
const running = { startTime: '2025-06-01 09:00:00', endTime: '2025-06-01 11:00:00' }
const upcoming = { startTime: '2025-06-01 10:30:00', endTime: '2025-06-01 11:00:00' }

const seckill = (state: ActivityState): ActivityInfo => ({ secKillInfo: { ...running, state, seckillPrice: 60 } })
const presale = (type: PresaleType, span = running): ActivityInfo => ({ preSellInfo: { ...span, type, presellPrice: 90, firstMoney: 10, pre_run: runState(span, now) } })
const group = (more = {}, span = running): ActivityInfo => ({ pinInfo: { ...span, spellId: 1, state: 1, spellPrice: 70, leaderPrice: 65, leaderIsPromotion: 1, ...more } })
const ladder = (span = running): ActivityInfo => ({ ladderInfo: { ...span, advanceDeposit: 20, currentPrice: 85, joinedNum: 1, ruleList: [], ladder_run: runState(span, now) } })

it.each<[string, ActivityInfo, PinButState, number, number]>([
  // Columns: activity, way to buy, price, price for super members.
  ['goods without an activity', {}, undefined, 100, 80],
  ['a running seckill', seckill(2), undefined, 60, 60],
  ['an upcoming seckill', seckill(1), undefined, 100, 80],
  ['a presale with a deposit', presale(1), undefined, 10, 10],
  ['a presale paid in full', presale(2), undefined, 90, 90],
  ['an upcoming presale', presale(1, upcoming), undefined, 100, 80],
  ['a ladder group', ladder(), undefined, 20, 20],
  ['an upcoming ladder group', ladder(upcoming), undefined, 100, 80],
  ['buying alone', group(), 'alone', 100, 100],
  ['opening a team', group(), 'open', 65, 65],
  ['opening a team without a leader\'s price', group({ leaderIsPromotion: 0 }), 'open', 70, 70],
  ['joining a team', group(), 'join', 70, 70],
  ['an upcoming group buying', group({ state: 0 }, upcoming), 'either', 100, 80],
])('sends the right price for %s', (_, activity, pinButState, price, superPrice) => {
  expect(priceToSend({ product, activity, pinButState, isSuper: true })).toBe(price)
  expect(priceToSend({ product: withSuper, activity, pinButState, isSuper: false })).toBe(price)
  expect(priceToSend({ product: withSuper, activity, pinButState, isSuper: true })).toBe(superPrice)
})

it('derives the activity\'s state from its times', () => {
  expect([upcoming, running, { ...running, endTime: '2025-06-01 10:00' }].map((span) => runState(span, now))).toEqual([1, 2, 3])
})

it('shows the price of a ladder group, not its deposit', () => {
  expect(workingPrices(product, ladder())).toEqual({ changePrice: 20, showPrice: 85 })
  expect(workingPrices(withSuper, {}).showPrice).toBe(80)
})

it.each([[30, 100], [5, 25]])('with %i of 20 people, the progress of a ladder group is %i percent', (joinedNum, percent) => {
  expect(ladderProcess({ joinedNum, ruleList: [{ ladderLevel: 1, ladderPrice: 1, joinGroupNum: 20 }] })).toBe(percent)
})

it.each([[5, 5], [0, 50], [-1, 50], [90, 50]])('with a seckill limit of %i, a buyer can buy %i of 50 pieces', (upperLimit, most) => {
  expect(mostOf(product, { secKillInfo: { ...running, state: 2, seckillPrice: 60, upperLimit } })).toBe(most)
})
