import { expect, it } from 'vitest'
import type { GoodsRow, PromotionType } from '@/api/goods'
import { actionOf, fitsBoth, labelsOf } from './goodsCard'

const unknown = 999 as PromotionType

it.each<[Partial<GoodsRow>, string]>([
  [{}, 'cart'],
  [{ isSpec: 0, activityList: [] }, 'cart'],
  [{ isSpec: 1 }, 'spec'],
  [{ isSpec: 1, activityList: [{ promotionType: unknown }] }, 'detail'],
  [{ isSpec: 1, isVirtualGoods: 2 }, 'detail'],
])('the action of the card button for %o is "%s"', (goods, action) => {
  expect(actionOf(goods)).toBe(action)
})

it('shows labels only for known activities', () => {
  const activityList = [{ promotionType: 104 as const, promotionName: '秒杀' }, { promotionType: unknown, promotionName: '?' }]
  expect(labelsOf({ activityList })).toEqual([{ text: '秒杀', background: 'linear-gradient(90deg, #fc5300,#ff1353)' }])
})

it('shows the usual price beside the member price only if both fit', () => {
  expect(fitsBoth({ goodsPrice: 1299.5, superPrice: 1199 })).toBe(true)
  expect(fitsBoth({ goodsPrice: 12999.5, superPrice: 11999.5 })).toBe(false)
})
