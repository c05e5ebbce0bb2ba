import type { Id } from '@/api/goods'
import { request } from '@/utils/request'

export const receiveCoupon = (couponId: Id) =>
  request({ url: 'v3/promotion/front/coupon/receiveCoupon', data: { couponId } })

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
