import type { StoreCoupon } from '@/api/promotion'

/** Whether the member can still receive this coupon. */
export const canReceive = ({ state, remainNum, limitReceive, receivedNum }: StoreCoupon) =>
  Number(state) === 3 && remainNum > 0 && (!Number(limitReceive) || (Number(limitReceive) === 1 && !receivedNum))
