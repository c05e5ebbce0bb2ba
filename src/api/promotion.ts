import type { Id, Money } from '@/api/goods'
import type { Paged, PageQuery, Pagination } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** The answer tells what was drawn, where the amount is left to chance. */
export const receiveCoupon = (couponId: Id) =>
  act<DrawnCoupon>({ method: 'GET', url: 'v3/promotion/front/coupon/receiveCoupon', data: { couponId } })

export interface DrawnCoupon { publishValue: Money, couponContent: string }

/** A coupon that a store gives out. */
export interface ReceivableCoupon {
  couponId: Id
  storeId: Id
  /** 1 an amount, 2 a rate, 3 a drawn amount, 4 freight. */
  couponType: number
  /** Missing for free freight. */
  publishValue?: Money
  /** The most that can be drawn. */
  randomMax?: Id
  couponContent: string
  useTypeValue: string
  couponTypeValue: string
  effectiveStart: string
  effectiveEnd: string
  /** Its rules, if there are any. */
  description: string
  /** 1 can be received, 2 has been, 3 none is left. */
  isReceive: number
  /** How many of a hundred are gone. */
  receivePercent: number
}

/** The same, as the home of its store tells of it. */
export interface ShopCoupon extends ReceivableCoupon {
  couponName: string
  publishStartTime: string
  publishEndTime: string
  /** How many of a hundred are gone; the bar shows it while `have` is below `red_rach_max`. */
  per: number
  have: number
  red_rach_max: number
  publishNum: number
  receivedNum: number
}

/** Those that fit one of the goods, named by their ids with commas between them. */
export const storeCouponList = <Coupon extends ReceivableCoupon>(data: { storeId: Id, goodsId?: Id, current?: number, pageSize: number }) =>
  ask<Paged<Coupon>>({ url: 'v3/promotion/front/coupon/storeCouponList', data })

/** A coupon on the card of its store. */
export interface StoreCoupon {
  couponId: Id
  couponCode?: string
  couponContent: string
  /** 3 is handed out now. */
  state: number
  remainNum: number
  /** Pieces that a member may take; 0 is no limit. */
  limitReceive: number
  receivedNum?: number
  /** 1 can be taken, 2 has been, 3 all are gone. */
  receivedState: number
}

/** A day of the sign-in activity; state 2 is signed. */
export interface SignDay { date: string, signRecordState: number }

/** The daily sign-in for points. */
export interface SignActivity {
  signActivityId: Id
  /** 1 upcoming, 2 running, else over. */
  activityState: number
  startTime: string
  endTime: string
  /** 1 can sign in today, 2 has. */
  isSign: number
  integralPerSign?: number
  /** So many days in a row earn the bonus; 0 is none. */
  continueNum?: number
  bonusIntegral?: number
  bonusVoucher?: number
  bonusVoucherName?: string
  bonusRules?: string
  memberSignInfoList?: SignDay[]
  /** Missing or empty when the activity isn't to be shared. */
  share?: { shareTitle?: string, shareDesc?: string, shareImgUrl?: string }
  notice?: { imgPath?: string }
  /** 1 reminds the member once a day. */
  isRemind: number
}

export const signActivity = () => ask<SignActivity>({ url: 'v3/promotion/front/sign/activity/detail' })

/** `source`: 4 iOS, 3 Android, 0 any other. */
export const doSign = (data: { source: 0 | 3 | 4, signActivityId: Id }) =>
  act({ url: 'v3/promotion/front/sign/activity/doSign', data })

/** The activity at the shop that the member takes part in; `triggerJoin` joins it. */
export const offlineActivity = (triggerJoin: boolean) =>
  act<{ activityImage?: string }>({ method: 'GET', url: 'v3/promotion/front/offlineActivity/display', data: { triggerJoin } })

/** What every activity of a product tells. Times are "2025-06-01 10:00:59", or without the seconds. */
interface ProductActivity {
  productId?: Id
  productPrice?: Money
  /** Pieces that a buyer may take; 0 isn't shown. */
  buyLimit?: number
  startTime: string
  endTime: string
}

export interface SeckillInfo extends ProductActivity {
  /** 1 upcoming, 2 running. */
  state: number
  seckillPrice: Money
  /** The limit that the quantity keeps to; 0 is none. */
  upperLimit?: number
  stageProductId?: Id
  isRemind?: boolean
}

export interface PresaleInfo extends ProductActivity {
  /** 1 a deposit now and the balance later, 2 the whole price now. */
  type: number
  presellPrice: Money
  firstMoney?: Money
  /** What the deposit counts for. */
  firstExpand?: Id
  saleNum?: number
  remainStartTime?: string
  remainEndTime?: string
  deliverTime?: string
  /** Seconds. */
  distanceEndTime?: number
}

export interface SpellInfo extends ProductActivity {
  goodsId?: Id
  spellId: Id
  /** 0 upcoming, 1 running. */
  state: number
  spellPrice: Money
  /** What a team's leader pays, when `leaderIsPromotion` is 1; 0 is none. */
  leaderPrice?: Money
  leaderIsPromotion?: number
  /** A team's members. */
  requiredNum?: number
  saleNum?: number
}

export interface LadderInfo extends ProductActivity {
  advanceDeposit: Money
  /** At the level reached so far. */
  currentPrice: Money
  joinedNum: number
  ruleList: { ladderLevel: number, ladderPrice: Money, joinGroupNum: number }[]
  /** 0 while none is reached. */
  currentLadderLevel?: number
  /** The limit that the quantity keeps to; 0 is none. */
  buyLimitNum?: number
  distanceEndTime?: number
}

interface ActivityQuery { productId: Id, promotionId?: Id }

export const seckillDetail = (data: ActivityQuery) => ask<SeckillInfo>({ url: 'v3/promotion/front/seckill/detail', data })
export const preSellDetail = (data: ActivityQuery) => ask<PresaleInfo>({ url: 'v3/promotion/front/preSell/detail', data })
export const spellDetail = (data: ActivityQuery & { shopType?: 2 }) => ask<SpellInfo>({ url: 'v3/promotion/front/spell/detail', data })
export const ladderDetail = (data: ActivityQuery) => ask<LadderInfo>({ url: 'v3/promotion/front/ladder/group/detail', data })

/** Sets the reminder of a seckill's start, or takes it back. */
export const remindSeckill = (stageProductId: Id) =>
  act({ url: 'v3/promotion/front/seckill/isRemind', data: { stageProductId } })

export interface TeamMember { memberAvatar?: string, memberName: string, isLeader?: number }

/** A team of a group buying that still misses members. */
export interface SpellTeamRow {
  spellTeamId: Id
  memberList: TeamMember[]
  leaderMemberName: string
  missingNum: number
  /** Whole seconds. */
  distanceEndTime: number
  /** The buyer belongs to it. */
  isSelf: boolean
  /** People in all open teams of the goods; the first row tells it. */
  joinedNum?: number
}

export const teamList = (data: { goodsId?: Id, spellId: Id }) =>
  ask<{ list: SpellTeamRow[] }>({ url: 'v3/promotion/front/spell/teamList', data })

/** A coupon in a list of coupons; numbers may come as texts. */
export interface CouponRow {
  /** 1 an amount, 2 a rate, 3 a drawn amount, 4 freight. */
  couponType: Id
  couponTypeValue: string
  publishValue?: Money
  couponContent: string
  /** Its rules, if there are any. */
  description?: string
  effectiveStart: string
  effectiveEnd: string
  storeId?: Id
  /** 2 marks a takeaway coupon. */
  useRange?: Id
  useRangeValue?: string
}

/** In the coupon centre. */
export interface CentreCoupon extends CouponRow {
  couponId: Id
  /** 1 can be received, 2 has been, 3 none is left. */
  receivedState: number
  /** How many of a hundred are gone. */
  robbedRate: Id
}

export interface CouponCentre {
  categoryList: { categoryId: Id, categoryName: string }[]
  couponList: CentreCoupon[]
  pagination: Pagination
}

export const couponCenter = (data: PageQuery & { isSelected: boolean, categoryId?: Id }) =>
  ask<CouponCentre>({ url: 'v3/promotion/front/coupon/couponCenter', data })

/** A member's own copy. */
export interface MemberCoupon extends CouponRow {
  couponMemberId: Id
  /** 1 not yet used, 2 used, 3 expired. */
  useState: number
  /** 2 certain goods, 3 certain categories; anything else limits neither. */
  useType?: Id
  useTypeValue: string
  goodsIds?: string
  cateIds?: string
}

export const memberCoupons = (data: PageQuery & { useState: string }) =>
  ask<Paged<MemberCoupon>>({ url: 'v3/promotion/front/coupon/list', data })

/** What every question about a seckill names; nothing for the mall's usual one. */
interface SeckillQuery { seckillId?: Id }

export interface SeckillLabel { labelId: Id, labelName: string }
/** State 1 hasn't begun. */
export interface SeckillStage { stageId: Id, time: string, state: number }
export interface SeckillGoods {
  productId: Id
  goodsId: Id
  mainImage: string
  goodsName: string
  seckillPrice: Money
  productPrice: Money
  /** 1 upcoming, 2 selling. */
  state: number
  /** "85%"; "100%" is sold out. */
  secKillProgress: string
  buyQuantity: Id
  stageProductId: Id
  isRemind?: boolean | Id
}

/** `banner` is a JSON text. */
export const seckillBanner = (data: SeckillQuery) => ask<{ banner?: string }>({ mayBeEmpty: true, url: 'v3/promotion/front/seckill/banner', data })
export const seckillLabels = (data: SeckillQuery) => ask<{ list: SeckillLabel[] }>({ url: 'v3/promotion/front/seckill/getSeckillLabel', data, nothing: { list: [] } })
export const seckillStages = (data: SeckillQuery) => ask<{ list: SeckillStage[] }>({ url: 'v3/promotion/front/seckill/getSeckillStage', data })
export const seckillGoods = (data: SeckillQuery & { labelId: Id, stageId?: Id, current: number }) =>
  ask<Paged<SeckillGoods>>({ url: 'v3/promotion/front/seckill/goodsList', data })

/** The goods of one kind of promotion, with the labels that they can be chosen by. */
export interface PromotionGoods<Goods, Label> { goodsList: Goods[], labelList?: Label[], pagination: Pagination }

interface PromotedGoods { productId: Id, goodsImage: string, goodsName: string, productPrice: Money }
export interface SpellGoods extends PromotedGoods { spellId: Id, spellPrice: Money, requiredNum: number, spellDiscount: Money, leaderDiscount?: Money }
export interface PresaleGoods extends PromotedGoods { presellPrice: Money, saleNum: number }
export interface LadderGoods extends PromotedGoods { groupId: Id, spellPrice: Money, saleNum: number }

/** Where same-city goods are brought to. */
interface NearPlace { latitude?: Id, longitude?: Id, districtCode?: string, adcode?: string }
interface PromotionQuery { labelId: Id, current: number, pageSize?: number }

export const spellList = (data: Partial<PromotionQuery> & { shopType?: 2 } & NearPlace) =>
  ask<PromotionGoods<SpellGoods, { spellLabelId: Id, spellLabelName: string }>>({ url: 'v3/promotion/front/spell/list', data })
export const preSellList = (data: PromotionQuery) =>
  ask<PromotionGoods<PresaleGoods, { presellLabelId: Id, presellLabelName: string }>>({ url: 'v3/promotion/front/preSell/list', data })
export const ladderList = (data?: PromotionQuery) =>
  ask<PromotionGoods<LadderGoods, { labelId: Id, labelName: string }>>({ url: 'v3/promotion/front/ladder/group/list', data })
