import { PresaleType } from '@/api/codes/business'
import { PromotionType } from '@/api/codes/goods'
import { ActivityState } from '@/api/codes/promotion'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Activity, ActivityType, Goods, GroupBuying, Reduction, Team } from '../records'
import { activityOf, findProduct, isRunning, ladderLevel, ladderPrice, openingPrice } from '../rules/prices'
import { storeOf } from '../rules/stores'
import { reductions, seedActivities } from '../seed/activities'
import { topOf } from '../seed/categories'
import { hour, timeText } from '../time'

declare module '../mall' {
  interface Mall {
    activities: Activity[]
    reductions: Reduction[]
    /** Start reminders of seckills, as "memberId-promotionId". */
    reminders: Set<string>
  }
}

export const seed = (mall: Mall) => {
  mall.activities = seedActivities(mall.clock.now, 1)
  mall.reductions = reductions
  mall.reminders = new Set()
}

type Of<Type extends ActivityType> = Extract<Activity, { promotionType: Type }>

const secondsTo = (mall: Mall, time: number) => Math.max(0, Math.round((time - mall.clock.now()) / 1000))

/** The promotion of the requested product, with the fields that all promotions share. */
const asked = <Type extends ActivityType>({ mall, data }: Context, type: Type) => {
  const { goods, product } = findProduct(mall, data.productId) ?? refuse('商品不存在')
  const activity = activityOf(mall, goods)
  if (activity?.promotionType !== type) refuse('活动已结束')
  const { promotionId, startTime, endTime, buyLimit, sold } = activity as Of<Type>
  const common = {
    productId: product.productId,
    goodsId: goods.goodsId,
    promotionId,
    productPrice: product.price,
    buyLimit,
    saleNum: sold,
    startTime: timeText(startTime),
    endTime: timeText(endTime),
    distanceEndTime: secondsTo(mall, endTime),
  }
  return { activity: activity as Of<Type>, common }
}

const reminder = (memberId: number | undefined, promotionId: number) => `${memberId}-${promotionId}`

/** Promotions of one type with their goods. The request can limit them to a type of store and a top category. */
const find = <Type extends ActivityType>({ mall, data }: Context, type: Type) => {
  const all = mall.activities
    .filter((row): row is Of<Type> => row.promotionType === type)
    .map((activity) => ({ activity, goods: mall.goods.find((row) => row.goodsId === activity.goodsId)! }))
    .filter(({ goods }) => storeOf(mall, goods.storeId).shopType === (Number(data.shopType) || 1))
  const labels = [...new Map(all.map(({ goods }) => [topOf(goods).categoryId, topOf(goods).categoryName]))]
  const labelId = Number(data.labelId)
  return { labels, rows: all.filter(({ goods }) => !labelId || topOf(goods).categoryId === labelId) }
}

const goodsFields = ({ goodsId, goodsName, images: [image], products: [{ productId, price }] }: Goods) =>
  ({ goodsId, productId, goodsName, goodsImage: image, mainImage: image, productPrice: price })

const teamRow = (mall: Mall, { members, spellTeamId, endTime }: Team, size: number, joinedNum: number, memberId?: number) => ({
  spellTeamId,
  memberList: members.map((member, index) => ({ ...member, isLeader: index ? 0 : 1 })),
  leaderMemberName: members[0].memberName,
  missingNum: size - members.length,
  distanceEndTime: secondsTo(mall, endTime),
  isSelf: members.some((member) => member.memberId && member.memberId === memberId),
  joinedNum,
})

const stageOf = (mall: Mall, activity: Activity) => isRunning(mall, activity) ? ActivityState.Running : ActivityState.Upcoming

export const endpoints: Endpoints = {
  'GET v3/promotion/front/seckill/detail': (context) => {
    const { activity: { price, buyLimit, promotionId }, activity, common } = asked(context, 104)
    return {
      ...common,
      state: stageOf(context.mall, activity),
      seckillPrice: price,
      upperLimit: buyLimit,
      stageProductId: promotionId,
      isRemind: context.mall.reminders.has(reminder(context.visitor?.memberId, promotionId)),
    }
  },
  'POST v3/promotion/front/seckill/isRemind': ({ mall, member, data }) => {
    const key = reminder(member.memberId, Number(data.stageProductId))
    const isSet = mall.reminders.delete(key)
    if (!isSet) mall.reminders.add(key)
    return told(isSet ? '已取消提醒' : '设置成功，开抢前会提醒您')
  },
  'GET v3/promotion/front/seckill/banner': () => ({
    banner: JSON.stringify([{ imgUrl: `/images/banner/gift-1.png?t=${encodeURIComponent('限时秒杀')}`, link_type: 'voucher_center', link_value: '' }]),
  }),
  'GET v3/promotion/front/seckill/getSeckillLabel': (context) =>
    ({ list: find(context, 104).labels.map(([labelId, labelName]) => ({ labelId, labelName })) }),
  'GET v3/promotion/front/seckill/getSeckillStage': (context) => {
    const { rows } = find(context, 104)
    const stages = new Map(rows.map(({ activity }) => [stageOf(context.mall, activity), activity.startTime]))
    return { list: [...stages].sort(([a], [b]) => b - a).map(([stageId, start]) => ({ stageId, time: timeText(start).slice(11, 16), state: stageId })) }
  },
  'GET v3/promotion/front/seckill/goodsList': (context) => {
    const { mall, data, visitor } = context
    const { rows } = find(context, 104)
    return paged(rows.filter(({ activity }) => !data.stageId || stageOf(mall, activity) === Number(data.stageId)), data, ({ activity, goods }) => ({
      ...goodsFields(goods),
      seckillPrice: activity.price,
      state: stageOf(mall, activity),
      secKillProgress: `${Math.round(activity.sold / activity.stock * 100)}%`,
      buyQuantity: activity.sold,
      stageProductId: activity.promotionId,
      isRemind: mall.reminders.has(reminder(visitor?.memberId, activity.promotionId)),
    }))
  },

  'GET v3/promotion/front/preSell/detail': (context) => {
    const { activity: { price, deposit, depositWorth, endTime }, common } = asked(context, 103)
    return {
      ...common,
      type: deposit ? PresaleType.Deposit : PresaleType.FullPrice,
      presellPrice: price,
      firstMoney: deposit ?? 0,
      firstExpand: depositWorth ?? 0,
      remainStartTime: timeText(endTime + hour),
      remainEndTime: timeText(endTime + 49 * hour),
      deliverTime: timeText(endTime + 72 * hour),
    }
  },
  'GET v3/promotion/front/preSell/list': (context) => {
    const { labels, rows } = find(context, 103)
    const { list: goodsList, pagination } = paged(rows, context.data, ({ activity, goods }) =>
      ({ ...goodsFields(goods), presellPrice: activity.price, saleNum: activity.sold }))
    return { labelList: labels.map(([presellLabelId, presellLabelName]) => ({ presellLabelId, presellLabelName })), goodsList, pagination }
  },

  'GET v3/promotion/front/spell/detail': (context) => {
    const { activity, common } = asked(context, 102)
    return {
      ...common,
      spellId: activity.promotionId,
      state: isRunning(context.mall, activity) ? 1 : 0,
      spellPrice: activity.price,
      leaderPrice: activity.leaderPrice,
      leaderIsPromotion: activity.leaderIsPromotion,
      requiredNum: activity.size,
    }
  },
  'GET v3/promotion/front/spell/teamList': ({ mall, data, visitor }) => {
    const activity = mall.activities.find((row): row is GroupBuying => row.promotionType === PromotionType.GroupBuying && row.promotionId === Number(data.spellId))
    if (!activity || !isRunning(mall, activity)) return { list: [] }
    const { teams, size } = activity
    const joinedNum = teams.reduce((sum, team) => sum + team.members.length, 0)
    return { list: teams.filter((team) => team.members.length < size && team.endTime > mall.clock.now()).map((team) => teamRow(mall, team, size, joinedNum, visitor?.memberId)) }
  },
  'GET v3/promotion/front/spell/list': (context) => {
    const { labels, rows } = find(context, 102)
    const { list: goodsList, pagination } = paged(rows, context.data, ({ activity, goods }) => ({
      ...goodsFields(goods),
      spellId: activity.promotionId,
      spellPrice: activity.price,
      requiredNum: activity.size,
      spellDiscount: +(goods.products[0].price - activity.price).toFixed(2),
      leaderDiscount: +(activity.price - openingPrice(activity)).toFixed(2),
    }))
    return { labelList: context.data.current ? undefined : labels.map(([spellLabelId, spellLabelName]) => ({ spellLabelId, spellLabelName })), goodsList, pagination }
  },

  'GET v3/promotion/front/ladder/group/detail': (context) => {
    const { activity, common } = asked(context, 105)
    const level = ladderLevel(activity)
    return {
      ...common,
      advanceDeposit: activity.deposit,
      currentPrice: ladderPrice(activity, common.productPrice),
      joinedNum: activity.sold,
      ruleList: activity.levels.map(({ people, price }, index) => ({ ladderLevel: index + 1, ladderPrice: price, joinGroupNum: people })),
      currentLadderLevel: level,
      buyLimitNum: activity.buyLimit,
    }
  },
  'GET v3/promotion/front/ladder/group/list': (context) => {
    const { labels, rows } = find(context, 105)
    const { list: goodsList, pagination } = paged(rows, context.data, ({ activity, goods }) => {
      const [{ price, marketPrice = price }] = goods.products
      // `productPrice` is the crossed-out price. At first the group price equals the normal price, so the market price is used.
      return { ...goodsFields(goods), productPrice: marketPrice, groupId: activity.promotionId, spellPrice: ladderPrice(activity, price), saleNum: activity.sold }
    })
    return { labelList: context.data.current ? undefined : labels.map(([labelId, labelName]) => ({ labelId, labelName })), goodsList, pagination }
  },
}
