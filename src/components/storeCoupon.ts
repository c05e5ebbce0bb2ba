import { CouponState, type StoreCoupon } from '@/api/promotion'

/** Whether the member can still receive this coupon. */
export const canReceive = ({ state, remainNum, limitReceive, receivedNum }: StoreCoupon) =>
  state === CouponState.Receivable && remainNum > 0 && (!limitReceive || limitReceive === 1 && !receivedNum)
