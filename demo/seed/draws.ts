import type { CouponName } from './coupons'
import { day, hour } from '../time'

/** A prize: points, or a coupon of the mall by its name. */
export interface DrawPrize { prizeId: number, prizeName: string, points?: number, coupon?: CouponName }

export interface Draw {
  drawId: number
  drawType: 1 | 2 | 3 | 4 | 5
  name: string
  startTime: number
  endTime: number
  isDaily: boolean
  ruleNum: number
  integralUse: number
  prizes: DrawPrize[]
}

const prizes: DrawPrize[] = [
  { prizeId: 1, prizeName: '10 积分', points: 10 },
  { prizeId: 2, prizeName: '满减券', coupon: 'mall' },
  { prizeId: 3, prizeName: '九折券', coupon: 'mallDiscount' },
  { prizeId: 4, prizeName: '100 积分', points: 100 },
  { prizeId: 5, prizeName: '免运费券', coupon: 'mallFreight' },
  { prizeId: 6, prizeName: '运费立减券', coupon: 'mallFreightAmount' },
  { prizeId: 7, prizeName: '手气红包', coupon: 'mallRandom' },
  { prizeId: 8, prizeName: '500 积分', points: 500 },
]

/** Lotteries: one for each type of game, then special cases. */
export const drawIds = { grid: 1, wheel: 2, scratch: 3, shake: 4, cards: 5, notStarted: 6, ended: 7, costly: 8, lastChance: 9, eightPrizes: 10 }

export const seedDraws = (now: number): Draw[] => {
  const draw = (drawId: number, drawType: Draw['drawType'], name: string, more: Partial<Draw> = {}): Draw =>
    ({ drawId, drawType, name, startTime: now - day, endTime: now + 30 * day, isDaily: true, ruleNum: 5, integralUse: 0, prizes: prizes.slice(0, 6), ...more })
  return [
    draw(1, 1, '幸运九宫格', { prizes: prizes.slice(0, 3) }),
    draw(2, 2, '幸运大转盘', { integralUse: 10 }),
    draw(3, 3, '刮刮乐'),
    draw(4, 4, '摇一摇'),
    draw(5, 5, '幸运翻翻乐', { integralUse: 10 }),
    draw(6, 1, '新年抽奖', { startTime: now + 3 * day }),
    draw(7, 2, '秋日转盘', { endTime: now - hour }),
    draw(8, 5, '积分翻翻乐', { integralUse: 100000 }),
    draw(9, 3, '最后一刮', { ruleNum: 1, isDaily: false }),
    draw(10, 1, '八重好礼', { prizes }),
  ]
}
