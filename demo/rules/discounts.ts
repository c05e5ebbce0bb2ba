import { PromotionType } from '@/api/codes/goods'
import { CouponType } from '@/api/codes/promotion'
import type { Coupon, MemberCoupon, Reduction } from '../records'
import { yuan } from './money'

/** Amount that a store's reduction takes off goods with this total price and number of pieces. */
export const reductionOff = ({ promotionType, levels }: Reduction, sum: number, pieces: number): number => {
  const reached = levels.filter(({ full }) => full <= (promotionType === PromotionType.FullReduction4 ? pieces : sum)).at(-1)
  if (!reached) return 0
  const { full, off } = reached
  switch (promotionType) {
    case PromotionType.FullReduction: return Math.min(sum, off)
    case PromotionType.FullReduction2: return Math.min(sum, Math.floor(sum / full) * off)
    default: return yuan(sum * (10 - off) / 10)
  }
}

/** Discount of a coupon. `sum` is the price of the goods that it is valid for, or the freight. */
export const couponOff = (coupon: Coupon, { value = coupon.value }: Pick<MemberCoupon, 'value'>, sum: number): number => {
  if (coupon.couponType === CouponType.Discount) return yuan(sum * (10 - value) / 10)
  return coupon.couponType === CouponType.Freight && !value ? sum : Math.min(sum, value)
}
