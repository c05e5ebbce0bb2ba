import type { ShopCoupon } from '@/api/promotion'

/** A coupon's value in the shop's list: "10元", "8.50折". */
export const worthOf = ({ couponType, publishValue = '', randomMax }: Pick<ShopCoupon, 'couponType' | 'publishValue' | 'randomMax'>): { value?: string, unit?: string } => {
  const value = String(publishValue).replace(/\.0*$/, '')
  switch (Number(couponType)) {
    case 1: return { value, unit: '元' }
    case 2: return { value, unit: '折' }
    case 3: return { value: String(randomMax ?? ''), unit: '元' }
    default: return {}
  }
}

/** The bar with the percentage of coupons taken is hidden once none are left. */
export const hasBar = ({ receivedNum, publishNum, have, red_rach_max }: ShopCoupon) =>
  Number(receivedNum) !== Number(publishNum) && Number(have) < Number(red_rach_max)
