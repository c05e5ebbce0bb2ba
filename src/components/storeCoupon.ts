import { CouponState, type StoreCoupon } from '@/api/promotion'

export const canReceive = ({ state, remainNum, limitReceive, receivedNum }: StoreCoupon) =>
  state === CouponState.Receivable && remainNum > 0 && (!limitReceive || limitReceive === 1 && !receivedNum)
