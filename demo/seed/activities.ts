import type { Activity, Reduction, Team } from '../records'
import { moving } from './moving'
import { specialGoods } from './specialGoods'

type Span = [from: number, to: number]
const running: Span = [-2, 6]
/** Start and end in hours from now, for promotions in which several teams are already open. */
const long: Span = [-20, 28]
const announced: Span = [3, 27]

const names = ['小鱼儿', '江南雨', '阿May', '陈师傅', '木子李', '芒果', '大橙子', '晴天']
const people = (count: number, first: number): Team['members'] => Array.from({ length: count }, (_, index) =>
  ({ memberName: names[(first + index) % names.length], memberAvatar: `/images/avatar/${(first + index) % 8 + 1}.png` }))

/** Promotions of goods. The member `buyerId` leads one of the group-buying teams. */
export function seedActivities(now: () => number, buyerId: number): Activity[] {
  const own = { memberId: buyerId, memberName: '林晓', memberAvatar: '/images/avatar/1.png' }
  const teams: Team[] = [
    moving(now, -20, 3, { spellTeamId: 9001, members: people(1, 0) }),
    moving(now, -10, 14, { spellTeamId: 9002, members: [own, ...people(1, 4)] }),
    moving(now, -5, 27, { spellTeamId: 9003, members: people(6, 2) }),
  ]
  let promotionId = 500
  const on = (name: keyof typeof specialGoods, [from, to]: Span, rules: object) =>
    moving(now, from, to, { promotionId: ++promotionId, goodsId: specialGoods[name].goodsId, buyLimit: 0, sold: 0, leaderPrice: 0, leaderIsPromotion: 0, ...rules }) as Activity
  const levels = [{ people: 5, price: 0.9 }, { people: 10, price: 0.8 }, { people: 20, price: 0.7 }]
  const ladder = (price: number, sold: number) =>
    ({ promotionType: 105, price, deposit: 50, buyLimit: 2, sold, levels: levels.map((level) => ({ ...level, price: Math.round(price * level.price) })) })

  return [
    on('seckillRunning', running, { promotionType: 104, price: 99, buyLimit: 5, sold: 42, stock: 120 }),
    on('seckillUpcoming', announced, { promotionType: 104, price: 199, buyLimit: 2, stock: 50 }),
    on('seckillSoldOut', running, { promotionType: 104, price: 79, sold: 60, stock: 60 }),
    on('presaleDeposit', running, { promotionType: 103, price: 4699, deposit: 100, depositWorth: 300, buyLimit: 2, sold: 386 }),
    on('presaleDepositUpcoming', announced, { promotionType: 103, price: 1199, deposit: 50 }),
    on('presaleFull', running, { promotionType: 103, price: 358, sold: 95 }),
    on('presaleFullUpcoming', announced, { promotionType: 103, price: 69 }),
    on('groupRunning', long, { promotionType: 102, price: 239, leaderPrice: 219, leaderIsPromotion: 1, size: 8, buyLimit: 3, sold: 1280, teams }),
    on('groupWithoutLeaderPrice', running, { promotionType: 102, price: 49, leaderPrice: 39, size: 2, sold: 56, teams: [] }),
    on('groupUpcoming', announced, { promotionType: 102, price: 199, size: 3, teams: [] }),
    on('sameCityGroup', running, { promotionType: 102, price: 49.9, size: 2, sold: 318, teams: [] }),
    on('ladderRunning', running, ladder(459, 12)),
    on('ladderWithoutLevel', running, ladder(199, 2)),
    on('ladderUpcoming', announced, ladder(899, 0)),
  ]
}

/** The stores' reductions. They never end. */
export const reductions: Reduction[] = [
  { promotionId: 701, promotionType: 201, storeId: 1001, promotionName: '满减', levels: [{ full: 99, off: 10 }, { full: 299, off: 40 }], goodsIds: [specialGoods.withReviews.goodsId, specialGoods.withVideo.goodsId] },
  { promotionId: 702, promotionType: 202, storeId: 1001, promotionName: '循环满减', levels: [{ full: 100, off: 8 }], gift: { full: 500, productId: specialGoods.withoutGoodsPrice.products[0].productId } },
  { promotionId: 703, promotionType: 203, storeId: 1003, promotionName: '满额折扣', levels: [{ full: 500, off: 9 }] },
  { promotionId: 704, promotionType: 204, storeId: 1008, promotionName: '满件折扣', levels: [{ full: 2, off: 9.5 }, { full: 3, off: 8.8 }] },
  { promotionId: 705, promotionType: 201, storeId: 790002, promotionName: '满减', levels: [{ full: 39, off: 3 }, { full: 79, off: 10 }] },
  // No levels: the app has no text to show for this reduction.
  { promotionId: 707, promotionType: 201, storeId: 1016, promotionName: '店铺活动', levels: [] },
  { promotionId: 706, promotionType: 201, storeId: 790003, promotionName: '满减', levels: [{ full: 50, off: 12 }] },
]
