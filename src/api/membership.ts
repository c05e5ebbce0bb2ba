import type { PayInfo, PayLaunchData, PayMethod } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import { act, ask, askList } from '@/utils/request'
import type { CouponType } from './codes/promotion'

/** A coupon that members of a level receive. */
export interface LevelCoupon {
  couponType: CouponType
  couponTypeValue: string
  publishValue?: Money
  /** Highest possible amount of a coupon with a random amount. */
  randomMax?: Id
  couponName: string
  couponContent: string
  description: string
  effectiveStart: string
  effectiveEnd: string
}

/** A member level. Fields ending in "Enable" are on if they are 1, as number or text. */
export interface LevelRow {
  level: Id
  levelName: string
  /** Growth points that the level requires. */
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

/** Value of the coupons included in the paid membership. */
export interface SuperFigures { superAmount?: Money, freightAmount?: Money }
export const superFigures = () => ask<SuperFigures>({ mayBeEmpty: true, url: 'v3/member/front/memberSetting/rights' })

/** Goods on which the paid membership saved money, and the savings of a month. */
export interface SavedGoods { productImage: string, goodsName: string, specValues?: string, productNum: number, productSaveAmount: Money }
export interface SavedMonth { monthTotalSaveAmount?: Money, monthSaveProductVO?: SavedGoods[] }
export interface Savings {
  totalSaveAmount: Money
  currentMonthSaveAmount: Money
  /** Savings by month. The keys are names of months, as displayed. */
  totalSaveRecord?: Record<string, SavedMonth>
  /** Empty until something is saved this month. */
  currentMonthSaveRecord?: SavedMonth
}
export const superSavings = () =>
  ask<Savings>({ mayBeEmpty: false, url: 'v3/member/front/memberSuper/saveRecord', method: 'POST', data: { type: 1 } })

/** A plan of the paid membership. */
export interface SuperPlanRow {
  payType: Id
  payTypeValue: string
  needPay: Money
  /** Billing period, shown after "/". */
  unit?: string
  saveAmount?: Money
}
export const superPlans = () => askList<SuperPlanRow>({ url: 'v3/member/front/memberSuper/pay/superPayInfo' })

/** The amount to pay for a plan. State `UnpaidMembership`: `data` describes an earlier order that is still unpaid. */
export type SuperPayInfo = PayInfo & Partial<Pick<SuperPlanRow, 'payType' | 'payTypeValue'>>
export const buySuper = (payType: Id) =>
  act<SuperPayInfo>({ url: 'v3/member/front/memberSuper/pay/buySuper', data: { payType } })
export const cancelSuperOrder = (paySn: string) =>
  act({ url: 'v3/member/front/memberSuper/pay/cancelPay', data: { paySn } })
/** `payType` belongs to the payment method, not to the plan. */
export const paySuper = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/member/front/memberSuper/pay/doPay', data })

/** Reads the plan that was bought with a payment. Until the payment is made, the response is an error. */
export const superBought = (paySn: string) =>
  ask<{ payTypeValue: string, superExpirationTime: string }>({ url: 'v3/member/front/memberSuper/pay/superPaySuccess', data: { paySn } })
