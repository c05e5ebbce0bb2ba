import type { Mall } from '../mall'
import type { Goods, Member } from '../records'

const key = (memberId: number, goodsId: number) => `${memberId}-${goodsId}`

/** Counts the pieces of a goods that a member buys. For cancelled orders, `num` is negative. */
export const countBought = (mall: Mall, memberId: number, goodsId: number, num: number) =>
  void mall.bought.set(key(memberId, goodsId), (mall.bought.get(key(memberId, goodsId)) ?? 0) + num)

/** Purchase limits of goods for a member, as fields that all lists of goods contain. */
export const limitsOf = (mall: Mall, { goodsId, singleOrderLimit = 0, memberLimit = 0 }: Goods, member?: Member) => {
  const used = member && mall.bought.get(key(member.memberId, goodsId)) || 0
  return {
    purchaseLimitLabel: [singleOrderLimit && `每单限购${singleOrderLimit}件`, memberLimit && `每人限购${memberLimit}件`].filter(Boolean).join('，'),
    singleOrderLimitNum: singleOrderLimit,
    memberLimitNum: memberLimit,
    memberLimitUsedNum: used,
    memberLimitRemainNum: memberLimit ? Math.max(0, memberLimit - used) : undefined,
  }
}

/** Number of pieces that a member can still order; Infinity without a limit. */
export const mostOf = (mall: Mall, goods: Goods, member?: Member) => {
  const { singleOrderLimitNum, memberLimitRemainNum } = limitsOf(mall, goods, member)
  return Math.min(singleOrderLimitNum || Infinity, memberLimitRemainNum ?? Infinity)
}
