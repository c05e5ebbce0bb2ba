import type { Id, Money, ShopType } from '@/api/goods'
import type { Paged, PageQuery, Pagination } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { PresaleType } from './codes/business'
import type { ActivityState, CouponType, ReceivedState, SignState, SpellState, UseState, UseType } from './codes/promotion'

export * from './codes/promotion'

/** Claims a coupon. For a random amount, the response contains the drawn amount. */
export const receiveCoupon = (couponId: Id) =>
  act<DrawnCoupon>({ method: 'GET', url: 'v3/promotion/front/coupon/receiveCoupon', data: { couponId } })

export interface DrawnCoupon { publishValue: Money, couponContent: string }

/** A store's coupon that members can claim. */
export interface ReceivableCoupon {
  couponId: Id
  storeId: Id
  couponType: CouponType
  /** Missing or 0 if the coupon makes the delivery free. */
  publishValue?: Money
  /** Highest possible amount of a coupon with a random amount. */
  randomMax?: Id
  couponContent: string
  useTypeValue: string
  couponTypeValue: string
  effectiveStart: string
  effectiveEnd: string
  /** The coupon's rules, if there are any. */
  description: string
  isReceive: ReceivedState
  /** Percentage of the coupons that are claimed. */
  receivePercent: number
}

/** A coupon on its store's home page. */
export interface ShopCoupon extends ReceivableCoupon {
  couponName: string
  /** Percentage of the coupons that are claimed. The progress bar is shown while `have` is below `red_rach_max`. */
  per: number
  have: number
  red_rach_max: number
  publishNum: number
  receivedNum: number
}

/** A store's coupons. With `goodsId`, only coupons that are valid for these goods. Several ids are joined by ",". */
export const storeCouponList = <Coupon extends ReceivableCoupon>(data: { storeId: Id, goodsId?: Id, current?: number, pageSize: number }) =>
  ask<Paged<Coupon>>({ url: 'v3/promotion/front/coupon/storeCouponList', data })

/** A coupon shown with its store in a list of stores. */
export interface StoreCoupon {
  couponId: Id
  couponCode?: string
  couponContent: string
  state: number
  remainNum: number
  /** Maximum number per member; 0 for no limit. */
  limitReceive: number
  receivedNum?: number
  receivedState: ReceivedState
}

/** A day of the check-in activity. */
export interface SignDay { date: string, signRecordState: SignState }

/** The daily check-in, which earns points. */
export interface SignActivity {
  signActivityId: Id
  activityState: ActivityState
  startTime: string
  endTime: string
  /** Whether the member has checked in today. */
  isSign: SignState
  integralPerSign?: number
  /** Number of days in a row that earn the bonus; 0 for no bonus. */
  continueNum?: number
  bonusIntegral?: number
  bonusVoucher?: number
  bonusVoucherName?: string
  bonusRules?: string
  memberSignInfoList?: SignDay[]
  /** Missing or empty when the activity isn't to be shared. */
  share?: { shareTitle?: string, shareDesc?: string, shareImgUrl?: string }
  notice?: { imgPath?: string }
  /** 1: the member is reminded once a day. */
  isRemind: number
}

export const signActivity = () => ask<SignActivity>({ url: 'v3/promotion/front/sign/activity/detail' })

/** `source`: 4 iOS, 3 Android, 0 any other. */
export const doSign = (data: { source: 0 | 3 | 4, signActivityId: Id }) =>
  act({ url: 'v3/promotion/front/sign/activity/doSign', data })

/** The current activity in a physical shop: "offline" doesn't refer to the network here. `triggerJoin` makes the member join the activity. */
export const offlineActivity = (triggerJoin: boolean) =>
  act<{ activityImage?: string }>({ method: 'GET', url: 'v3/promotion/front/offlineActivity/display', data: { triggerJoin } })

/** Fields shared by all activities of a product. Times look like "2025-06-01 10:00:59" or "2025-06-01 10:00". */
interface ProductActivity {
  productId?: Id
  productPrice?: Money
  /** Maximum quantity per buyer, as displayed; 0 isn't shown. */
  buyLimit?: number
  startTime: string
  endTime: string
}

export interface SeckillInfo extends ProductActivity {
  state: ActivityState
  seckillPrice: Money
  /** Maximum quantity that can be chosen; 0 for no limit. */
  upperLimit?: number
  stageProductId?: Id
  isRemind?: boolean
}

export interface PresaleInfo extends ProductActivity {
  type: PresaleType
  presellPrice: Money
  firstMoney?: Money
  /** Amount that the deposit takes off the price. It can be higher than the deposit itself. */
  firstExpand?: Id
  saleNum?: number
  remainStartTime?: string
  remainEndTime?: string
  deliverTime?: string
  /** Seconds until the end. */
  distanceEndTime?: number
}

export interface SpellInfo extends ProductActivity {
  goodsId?: Id
  spellId: Id
  state: SpellState
  spellPrice: Money
  /** Special price for the team's leader. It applies only if `leaderIsPromotion` is 1. 0: there is no special price. */
  leaderPrice?: Money
  leaderIsPromotion?: number
  /** Number of members in a team. */
  requiredNum?: number
  saleNum?: number
}

export interface LadderInfo extends ProductActivity {
  advanceDeposit: Money
  /** Price at the level reached so far: the more buyers join, the lower the price. */
  currentPrice: Money
  joinedNum: number
  ruleList: { ladderLevel: number, ladderPrice: Money, joinGroupNum: number }[]
  /** 0: no level reached yet. */
  currentLadderLevel?: number
  /** Maximum quantity that can be chosen; 0 for no limit. */
  buyLimitNum?: number
  distanceEndTime?: number
}

interface ActivityQuery { productId: Id, promotionId?: Id }

export const seckillDetail = (data: ActivityQuery) => ask<SeckillInfo>({ url: 'v3/promotion/front/seckill/detail', data })
export const preSellDetail = (data: ActivityQuery) => ask<PresaleInfo>({ url: 'v3/promotion/front/preSell/detail', data })
export const spellDetail = (data: ActivityQuery & { shopType?: ShopType }) => ask<SpellInfo>({ url: 'v3/promotion/front/spell/detail', data })
export const ladderDetail = (data: ActivityQuery) => ask<LadderInfo>({ url: 'v3/promotion/front/ladder/group/detail', data })

/** Sets or cancels the reminder of a seckill's start. */
export const remindSeckill = (stageProductId: Id) =>
  act({ url: 'v3/promotion/front/seckill/isRemind', data: { stageProductId } })

export interface TeamMember { memberAvatar?: string, memberName: string, isLeader?: number }

/** A group-buying team that still needs members. */
export interface SpellTeamRow {
  spellTeamId: Id
  memberList: TeamMember[]
  leaderMemberName: string
  missingNum: number
  /** Whole seconds until the team expires. */
  distanceEndTime: number
  /** The buyer belongs to the team. */
  isSelf: boolean
  /** Number of people in all unfinished teams of the goods; set only in the first row. */
  joinedNum?: number
}

export const teamList = (data: { goodsId?: Id, spellId: Id }) =>
  ask<{ list: SpellTeamRow[] }>({ url: 'v3/promotion/front/spell/teamList', data })

/** A coupon in a list of coupons; numbers may come as texts. */
export interface CouponRow {
  couponType: CouponType
  couponTypeValue: string
  publishValue?: Money
  couponContent: string
  /** The coupon's rules, if there are any. */
  description?: string
  effectiveStart: string
  effectiveEnd: string
  storeId?: Id
  useRange?: number
  useRangeValue?: string
}

/** A coupon in the coupon centre. */
export interface CentreCoupon extends CouponRow {
  couponId: Id
  receivedState: ReceivedState
  /** Percentage of the coupons that are claimed. */
  robbedRate: Id
}

export interface CouponCentre {
  categoryList: { categoryId: Id, categoryName: string }[]
  couponList: CentreCoupon[]
  pagination: Pagination
}

export const couponCenter = (data: PageQuery & { isSelected: boolean, categoryId?: Id }) =>
  ask<CouponCentre>({ url: 'v3/promotion/front/coupon/couponCenter', data })

/** A coupon that the member has claimed. */
export interface MemberCoupon extends CouponRow {
  couponMemberId: Id
  useState: UseState
  useType?: UseType
  useTypeValue: string
  goodsIds?: string
  cateIds?: string
}

export const memberCoupons = (data: PageQuery & { useState: UseState }) =>
  ask<Paged<MemberCoupon>>({ url: 'v3/promotion/front/coupon/list', data })

/** Query of all requests for a seckill, which is a short sale at very low prices. Without an id, the mall's default seckill is meant. */
interface SeckillQuery { seckillId?: Id }

export interface SeckillLabel { labelId: Id, labelName: string }
export interface SeckillStage { stageId: Id, time: string, state: ActivityState }
export interface SeckillGoods {
  productId: Id
  goodsId: Id
  mainImage: string
  goodsName: string
  seckillPrice: Money
  productPrice: Money
  state: ActivityState
  /** Share of the goods that is sold, such as "85%"; "100%" means sold out. */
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

/** Goods of one type of promotion, and the labels for filtering them. */
export interface PromotionGoods<Goods, Label> { goodsList: Goods[], labelList?: Label[], pagination: Pagination }

interface PromotedGoods { productId: Id, goodsImage: string, goodsName: string, productPrice: Money }
export interface SpellGoods extends PromotedGoods { spellId: Id, spellPrice: Money, requiredNum: number, spellDiscount: Money, leaderDiscount?: Money }
export interface PresaleGoods extends PromotedGoods { presellPrice: Money, saleNum: number }
export interface LadderGoods extends PromotedGoods { groupId: Id, spellPrice: Money, saleNum: number }

/** Delivery location for same-city goods. */
interface NearPlace { latitude?: Id, longitude?: Id, districtCode?: string, adcode?: string }
interface PromotionQuery { labelId: Id, current: number, pageSize?: number }

export const spellList = (data: Partial<PromotionQuery> & { shopType?: ShopType } & NearPlace) =>
  ask<PromotionGoods<SpellGoods, { spellLabelId: Id, spellLabelName: string }>>({ url: 'v3/promotion/front/spell/list', data })
export const preSellList = (data: PromotionQuery) =>
  ask<PromotionGoods<PresaleGoods, { presellLabelId: Id, presellLabelName: string }>>({ url: 'v3/promotion/front/preSell/list', data })
export const ladderList = (data?: PromotionQuery) =>
  ask<PromotionGoods<LadderGoods, { labelId: Id, labelName: string }>>({ url: 'v3/promotion/front/ladder/group/list', data })
