import type { Mall } from '../mall'
import type { Goods, Member } from '../records'

const key = (memberId: number, goodsId: number) => `${memberId}-${goodsId}`

/** Counts the pieces of a goods that a member buys. For cancelled orders, `num` is negative. */
export const countBought = (mall: Mall, memberId: number, goodsId: number, num: number) =>
  void mall.bought.set(key(memberId, goodsId), (mall.bought.get(key(memberId, goodsId)) ?? 0) + num)

/** The purchase limits of a goods as they stand for a member, in the fields that every row of goods carries. */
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

/** The most pieces of a goods that a member may order now; Infinity without a limit. */
export const mostOf = (mall: Mall, goods: Goods, member?: Member) => {
  const { singleOrderLimitNum, memberLimitRemainNum } = limitsOf(mall, goods, member)
  return Math.min(singleOrderLimitNum || Infinity, memberLimitRemainNum ?? Infinity)
}
