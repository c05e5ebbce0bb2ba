import { CouponType, type ShopCoupon } from '@/api/promotion'

/** A coupon's value in the shop's list: "10元", "8.50折". */
export const worthOf = ({ couponType, publishValue = '', randomMax }: Pick<ShopCoupon, 'couponType' | 'publishValue' | 'randomMax'>): { value?: string, unit?: string } => {
  const value = String(publishValue).replace(/\.0*$/, '')
  switch (couponType) {
    case CouponType.Amount: return { value, unit: '元' }
    case CouponType.Discount: return { value, unit: '折' }
    case CouponType.RandomAmount: return { value: String(randomMax ?? ''), unit: '元' }
    default: return {}
  }
}

/** Whether a bar shows how many of the coupons are claimed. Hidden once none are left. */
export const hasBar = ({ receivedNum, publishNum, have, red_rach_max }: ShopCoupon) =>
  receivedNum !== publishNum && Number(have) < Number(red_rach_max)
