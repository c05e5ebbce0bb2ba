import type { Mall } from '../mall'
import type { LuckyBag, Prize } from '../records'
import { day, hour, minute } from '../time'

const prizes = {
  1: { prizeName: '手冲咖啡壶一把', mainImage: '/images/goods/kettle-2.png' },
  2: { prizeName: '现金红包 20 元' },
  3: { prizeName: '神秘惊喜' },
  4: { prizeName: '到店体验一次', otherContent: '凭手机号到店，免费体验一次数码产品清洁保养' },
} satisfies Record<LuckyBag['prizeType'], Partial<LuckyBag>>

export const luckyBag = (bagId: number, liveId: number, own: Partial<LuckyBag> = {}): LuckyBag => ({
  bagId,
  liveId,
  bagName: '直播福袋',
  prizeType: 1,
  ...prizes[own.prizeType ?? 1],
  endTime: 0,
  joined: [],
  ...own,
})

/** Prize draws in live rooms (lucky bags): open ones with different conditions for joining, and finished ones that member 1 has won. */
export const seedBags = (mall: Mall): LuckyBag[] => {
  const now = mall.clock.now()
  const running = (bagId: number, liveId: number, own: Partial<LuckyBag>) => luckyBag(bagId, liveId, { endTime: now + 30 * minute, ...own })
  return [
    running(1, 21, { bagName: '人人有份福袋' }),
    running(2, 22, { bagName: '粉丝福袋', mustFollow: true, prizeType: 2 }),
    running(3, 23, { bagName: '口令福袋', comment: '小家越来越好看', prizeType: 3 }),
    running(4, 24, { bagName: '铁粉福袋', mustFollow: true, comment: '周末一起去露营', prizeType: 4 }),
    running(5, 25, { bagName: '已参与的福袋', joined: [1] }),
    running(6, 26, { bagName: '刚结束的福袋', endTime: now - minute }),
    ...([1, 2, 3, 4] as const).map((prizeType) => luckyBag(10 + prizeType, 1, { bagName: ['新品福袋', '红包福袋', '惊喜福袋', '体验福袋'][prizeType - 1], prizeType, endTime: now - day, isDrawn: true })),
  ]
}

/** Prizes of member 1, enough for two pages. */
export const seedPrizes = (mall: Mall): Prize[] => {
  const now = mall.clock.now()
  const prize = (id: number, bagId: number, days: number, own: Partial<Prize> = {}): Prize =>
    ({ id, memberId: 1, bagId, wonAt: now - days * day, cashUntil: now + (15 - days) * day, ...own })
  const redeemed = (id: number, days: number, own: Partial<Prize> = {}) => prize(id, 11, days, { redeemedAt: now - (days - 1) * day, ...own })
  return [
    prize(1, 11, 1),
    prize(2, 12, 1),
    prize(3, 13, 2),
    prize(4, 14, 2),
    redeemed(5, 3),
    redeemed(6, 4, { expressNumber: 'SF1390048807721' }),
    redeemed(7, 6, { expressNumber: 'SF1390048801135' }),
    ...Array.from({ length: 6 }, (_, index) => prize(8 + index, 11 + index % 4, 20 + index, { cashUntil: now - (5 + index) * day - hour })),
  ]
}
