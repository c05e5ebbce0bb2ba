import { PromotionType } from '@/api/codes/goods'
import type { Mall } from '../mall'
import type { Activity, Goods, GroupBuying, LadderGroup, Member, Product } from '../records'

export const findProduct = (mall: Mall, productId: unknown): { goods: Goods, product: Product } | undefined => {
  for (const goods of mall.goods) {
    const product = goods.products.find((row) => row.productId === Number(productId))
    if (product) return { goods, product }
  }
}

/** The promotion of the goods, announced or running. */
export const activityOf = (mall: Mall, { goodsId }: { goodsId: number }): Activity | undefined =>
  mall.activities.find((row) => row.goodsId === goodsId && mall.clock.now() < row.endTime)

export const isRunning = (mall: Mall, { startTime, endTime }: Activity) => startTime <= mall.clock.now() && mall.clock.now() < endTime

export const runningActivity = (mall: Mall, goods: { goodsId: number }) => {
  const activity = activityOf(mall, goods)
  return activity && isRunning(mall, activity) ? activity : undefined
}

/** Number of price levels that a ladder group has reached. In a ladder group, the price falls as more people buy. */
export const ladderLevel = ({ levels, sold }: LadderGroup) => levels.filter((level) => level.people <= sold).length

/** Full price per piece in a ladder group at its current level. */
export const ladderPrice = (group: LadderGroup, usual: number) => group.levels[ladderLevel(group) - 1]?.price ?? usual

/** Price in lists: the price of a running promotion, or the normal one. Always the full price, not the deposit. */
export const offerPrice = (mall: Mall, goods: Goods, { price }: Product = goods.products[0]) => {
  const activity = runningActivity(mall, goods)
  return activity?.promotionType === PromotionType.LadderGroup ? ladderPrice(activity, price) : activity?.price ?? price
}

/** Price for a buyer who opens a new team. */
export const openingPrice = ({ leaderIsPromotion, leaderPrice, price }: GroupBuying) => leaderIsPromotion ? leaderPrice : price

/** Ways to buy goods with group buying: without a team, by opening a team ("lead"), or by joining one. */
export type Way = 'alone' | 'lead' | 'join'

/** A paid membership: 0 never had, 1 in force, 2 over. */
export const superState = ({ superUntil }: Member, now: number) => !superUntil ? 0 : superUntil > now ? 1 : 2

/**
 * Price per piece that the buyer pays now; for presales with a deposit and for ladder groups, the deposit.
 * Members with a paid membership have a special price, which doesn't apply while a promotion is running.
 */
export const priceOf = (mall: Mall, product: Product, member?: Member, way: Way = 'join'): number => {
  const activity = runningActivity(mall, findProduct(mall, product.productId)!.goods)
  switch (activity?.promotionType) {
    case PromotionType.GroupBuying: return way === 'alone' ? product.price : way === 'lead' ? openingPrice(activity) : activity.price
    case PromotionType.Presale: return activity.deposit ?? activity.price
    case PromotionType.Seckill: return activity.price
    case PromotionType.LadderGroup: return activity.deposit
    default: return member && superState(member, mall.clock.now()) === 1 && product.superPrice || product.price
  }
}

/** Remaining stock of a product. A running seckill has its own stock. */
export const stockOf = (mall: Mall, product: Product): number => {
  const activity = runningActivity(mall, findProduct(mall, product.productId)!.goods)
  return activity?.promotionType === PromotionType.Seckill ? Math.max(0, activity.stock - activity.sold) : product.stock
}
