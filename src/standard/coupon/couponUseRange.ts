import { UseRange, type CouponRow } from '@/api/promotion'

type Coupon = Pick<CouponRow, 'useRange' | 'useRangeValue'>

const rangeText = ({ useRangeValue }: Coupon) => String(useRangeValue || '').trim()

/** Whether a coupon is valid in same-city stores. */
export const isTakeawayCoupon = (coupon: Coupon) => coupon.useRange === UseRange.Takeaway || rangeText(coupon) === '外卖券'

export const getCouponUseRangeText = (coupon: Coupon) =>
  rangeText(coupon) || (isTakeawayCoupon(coupon) ? '外卖券' : '购物券')
