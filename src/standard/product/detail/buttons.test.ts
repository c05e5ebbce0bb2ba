import { expect, it } from 'vitest'
import type { PresaleType } from '@/api/business'
import type { ActivityState, SpellState } from '@/api/promotion'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import type { PinButState } from '@/components/goodsPage/priceToSend'
import { barButtons, popupButtons, type Offer } from './buttons'

const span = { startTime: '', endTime: '' }
const seckill: ActivityInfo = { secKillInfo: { ...span, state: 2, seckillPrice: 1 } }
const presale = (type: PresaleType, pre_run: ActivityState): ActivityInfo => ({ preSellInfo: { ...span, type, pre_run, presellPrice: 1 } })
const ladder = (ladder_run: ActivityState): ActivityInfo => ({ ladderInfo: { ...span, ladder_run, advanceDeposit: 1, currentPrice: 1, joinedNum: 0, ruleList: [] } })
const group = (state: SpellState): ActivityInfo => ({ pinInfo: { ...span, state, spellId: 1, productPrice: 9, spellPrice: 7, leaderPrice: 5 } })

const offer = ({ activity = {}, state = 3, isVirtualGoods = 1, goodsStock = 5, productStock = 5 }: Partial<Offer['goods'] & Offer['product'] & Offer>): Offer =>
  ({ goods: { state, isVirtualGoods, goodsStock }, product: { productStock }, activity })
const texts = (buttons: { text: string, price?: unknown }[]) => buttons.map(({ text, price = '' }) => `${text}${price}`).join(' ')

it.each<[string, Parameters<typeof offer>[0], string, string]>([
  ['physical goods', {}, '加入购物车 立即购买', '加入购物车 立即购买'],
  ['virtual goods', { isVirtualGoods: 2 }, '立即购买', '立即购买'],
  ['goods off sale', { state: 4, activity: seckill }, '商品已下架', '商品已下架'],
  ['a sold-out product of goods with other products', { productStock: 0 }, '加入购物车 立即购买', '库存不足'],
  ['sold-out goods', { goodsStock: 0, productStock: 0 }, '库存不足', '库存不足'],
  ['a running seckill', { activity: seckill }, '立即秒杀', '立即秒杀'],
  ['a sold-out seckill', { activity: seckill, productStock: 0 }, '已抢完', '已抢完'],
  ['an upcoming presale', { activity: presale(1, 1) }, '加入购物车 立即购买', '加入购物车 立即购买'],
  ['a presale with a deposit', { activity: presale(1, 2) }, '立即付定金', '立即付定金'],
  ['a presale paid in full that is over', { activity: presale(2, 3) }, '立即支付', '立即购买'],
  ['a running ladder group', { activity: ladder(2) }, '立即付定金', '立即付定金'],
  ['an upcoming ladder group', { activity: ladder(1) }, '加入购物车 立即购买', '加入购物车 立即购买'],
  ['a running group buying', { activity: group(1) }, '单独买9 去开团7', '单独买9'],
  ['an upcoming group buying', { activity: group(0) }, '加入购物车 立即购买', '加入购物车 立即购买'],
])('shows the right buttons for %s', (_, row, bar, popup) => {
  expect(texts(barButtons(offer(row)))).toBe(bar)
  expect(texts(popupButtons(offer(row), '', undefined))).toBe(popup)
})

it.each<['add' | 'buy' | '', PinButState, ActivityInfo, string]>([
  ['add', undefined, {}, '加入购物车'],
  ['buy', undefined, {}, '立即购买'],
  ['add', 'alone', group(1), '单独买9'],
  ['', 'open', group(1), '去开团7'],
  ['', 'either', group(1), '单独买9 去开团7'],
  ['', 'join', group(1), '去参团7'],
])('shows the right buttons in the popup opened with "%s" and the group choice "%s"', (mode, pinButState, activity, popup) => {
  expect(texts(popupButtons(offer({ activity }), mode, pinButState))).toBe(popup)
})
