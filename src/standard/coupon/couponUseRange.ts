import type { CouponRow } from '@/api/promotion'

type UseRange = Pick<CouponRow, 'useRange' | 'useRangeValue'>

const rangeText = ({ useRangeValue }: UseRange) => String(useRangeValue || '').trim()

/** Takeaway coupons are spent in same-city stores. */
export const isTakeawayCoupon = (coupon: UseRange | undefined): boolean =>
  Boolean(coupon) && (Number(coupon!.useRange) === 2 || rangeText(coupon!) === '外卖券')

export const getCouponUseRangeText = (coupon: UseRange): string =>
  rangeText(coupon) || (isTakeawayCoupon(coupon) ? '外卖券' : '购物券')
