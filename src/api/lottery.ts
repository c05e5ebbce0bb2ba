import type { Id, Money } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'
import type { DrawType } from './codes/lottery'
import type { CouponType } from './codes/promotion'

export * from './codes/lottery'

export interface Prize { prizeId: Id, prizeName: string, prizeImageUrl?: string, prizeType: number }

export interface DrawActivity {
  drawId: Id
  drawType: DrawType
  drawTypeValue: string
  startTime: string
  endTime: string
  ruleType: number
  /** Maximum number of draws in the period that `ruleType` names. */
  ruleNum: number
  drawDescription?: string
  /** Points that one draw costs. */
  integralUse: number
  backgroundImageUrl?: string
  availableButtonImageUrl?: string
  chanceOutButtonImageUrl?: string
  losePrizeImageUrl?: string
  losePrizeDescription?: string
  drawPrizeVOList?: Prize[]
}
export const drawDetail = (drawId: Id) => ask<DrawActivity>({ url: 'v3/promotion/front/draw/detail', data: { drawId } })

/** The member's points, and the number of draws that the member has left. */
export interface DrawStanding { integral: number, remainNum: number }
export const drawStanding = (drawId: Id) => ask<DrawStanding>({ url: 'v3/promotion/front/draw/integral', data: { drawId } })

export interface Winner { winId: Id, memberNameHide: string, prizeName: string }
export const drawWinners = (drawId: Id) => askList<Winner>({ url: 'v3/promotion/front/draw/winList', data: { drawId } })

export interface DrawResult {
  /** 1: the member won. */
  isPrize: number
  prizeId?: Id
  prizeType?: number
  prizeName: string
  /** Starts with the number of points, or with the coupon's amount in yuan. */
  description?: string
  couponType?: CouponType
  /** Discount times ten (85 for 8.5折), or a freight coupon's amount in yuan. */
  publishValue?: Money
  prizeImage?: string
  losePrizeImage?: string
}
/** Each request uses up one draw, and the points that it costs. */
export const doDraw = (drawId: Id) => act<DrawResult>({ url: 'v3/promotion/front/draw/doDraw', data: { drawId } })

export interface DrawRecord { prizeType: number, description: string, recordTime: string }
export const drawRecords = (data: { drawId: Id, current: number }) =>
  ask<Paged<DrawRecord>>({ url: 'v3/promotion/front/draw/drawRecordList', data: { ...data, isMyPrize: true } })
