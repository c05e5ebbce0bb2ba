import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'
import type { BagPrizeType, PrizeUse } from './codes/live'

/** A prize that the member won in a live room's lucky bag. */
export interface LivePrizeRow {
  /** Id of this win. `goLottery` needs it to redeem the prize. */
  id: Id
  bagId: Id
  bagName: string
  prizeType: BagPrizeType
  mainImage?: string
  otherContent?: string
  used: PrizeUse
  /** Deadline for redeeming the prize. */
  bagCashEndTime: string
  bagEndTime: string
  /** Missing until the prize is shipped. */
  expressNumber?: string
}

export const lotteryInfo = (data: PageQuery & { used?: PrizeUse }) =>
  ask<Paged<LivePrizeRow>>({ url: 'v3/video/front/video/live/lotteryInfo', data })

/** Redeems a prize. */
export const goLottery = (data: { id: Id, receiverName: string, receiverAddress: string, receiverMobile: string }) =>
  act({ url: 'v3/video/front/video/live/goLottery', data })

/** Tracking data of a prize, latest step first. */
export interface PrizeRoute { nu: string, expressName: string, data: { context: string, time: string }[] }

export const expressDetail = (expressNumber: string) =>
  askList<PrizeRoute>({ url: 'v3/video/front/video/blessingbagmember/expressDetail', data: { expressNumber } })
