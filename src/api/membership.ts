import type { PayInfo, PayLaunchData, PayMethod } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import { act, ask, askList } from '@/utils/request'

/** A coupon that a level grants. */
export interface LevelCoupon {
  /** 2 a discount in per cent, 4 for the freight. */
  couponType: number
  couponTypeValue: string
  publishValue?: Money
  /** The most that a random amount comes to. */
  randomMax?: Id
  couponName: string
  couponContent: string
  description: string
  effectiveStart: string
  effectiveEnd: string
}

/** A member level; its rights are on at 1, as number or text. */
export interface LevelRow {
  level: Id
  levelName: string
  /** What a member must have collected for it. */
  growthValue: number
  couponEnable: Id
  couponList: LevelCoupon[]
  freightCouponEnable: Id
  freightCouponList: LevelCoupon[]
  integralMultipleEnable: Id
  integralMultipleValue: Id
}

export interface MemberLevelInfo {
  memberAvatar: string
  memberGrowthValue?: number
  memberLevelList: LevelRow[]
  currentLevel?: LevelRow
  isInfoCompleted: boolean
  isSignCompleted: boolean
}
export const memberLevelInfo = () => ask<MemberLevelInfo>({ url: 'v3/member/front/memberLevel/getInfo' })
export const memberLevels = () => askList<LevelRow>({ url: 'v3/member/front/memberLevel/levelList' })

/** What the coupons of the paid membership are worth. */
export interface SuperFigures { superAmount?: Money, freightAmount?: Money }
export const superFigures = () => ask<SuperFigures>({ mayBeEmpty: true, url: 'v3/member/front/memberSetting/rights' })

/** What the paid membership has saved on a goods, and in a month. */
export interface SavedGoods { productImage: string, goodsName: string, specValues?: string, productNum: number, productSaveAmount: Money }
export interface SavedMonth { monthTotalSaveAmount?: Money, monthSaveProductVO?: SavedGoods[] }
export interface Savings {
  totalSaveAmount: Money
  currentMonthSaveAmount: Money
  /** By month, as the page names it. */
  totalSaveRecord?: Record<string, SavedMonth>
  /** Nothing before the month's first saving. */
  currentMonthSaveRecord?: SavedMonth
}
export const superSavings = () =>
  ask<Savings>({ mayBeEmpty: false, url: 'v3/member/front/memberSuper/saveRecord', method: 'POST', data: { type: 1 } })

/** A plan of the paid membership. */
export interface SuperPlanRow {
  payType: Id
  payTypeValue: string
  needPay: Id
  /** The period after "/". */
  unit?: string
  saveAmount?: Money
}
export const superPlans = () => askList<SuperPlanRow>({ url: 'v3/member/front/memberSuper/pay/superPayInfo' })

/** What is to be paid for a plan. At state 267 an order was open before: then it is that one. */
export type SuperPayInfo = PayInfo & Partial<Pick<SuperPlanRow, 'payType' | 'payTypeValue'>>
export const buySuper = (payType: Id) =>
  act<SuperPayInfo>({ url: 'v3/member/front/memberSuper/pay/buySuper', data: { payType } })
export const cancelSuperOrder = (paySn: string) =>
  act({ url: 'v3/member/front/memberSuper/pay/cancelPay', data: { paySn } })
/** `payType` is the method's, not the plan's. */
export const paySuper = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/member/front/memberSuper/pay/doPay', data })

/** The plan that was bought with this pay number; refused while it isn't paid. */
export const superBought = (paySn: string) =>
  ask<{ payTypeValue: string, superExpirationTime: string }>({ url: 'v3/member/front/memberSuper/pay/superPaySuccess', data: { paySn } })
