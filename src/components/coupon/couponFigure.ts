import { CouponType, type ReceivableCoupon } from '@/api/promotion'
import { getPartNumber } from '@/utils/common'

export interface CouponFigure { sign?: string, value: string, unit?: string }

const free = { value: '免运费' }

/** A coupon's value, to show in large letters: "¥20", "8.5折" or "免运费". */
export const couponFigure = ({ couponType, publishValue, randomMax }: ReceivableCoupon): CouponFigure => {
  if (couponType === CouponType.Discount) return { value: Number(publishValue).toFixed(1), unit: '折' }
  const amount = Number(couponType === CouponType.RandomAmount ? randomMax : publishValue)
  if (!amount) return free
  return { sign: '¥', value: String(amount) }
}

/** A coupon's value on the pages of same-city stores, with exact decimals: "¥20", "¥8.50", "8.50折". */
export const exactFigure = ({ couponType, publishValue = '' }: Pick<ReceivableCoupon, 'couponType' | 'publishValue'>): CouponFigure => {
  const value = String(getPartNumber(publishValue, 'all'))
  if (couponType === CouponType.Discount) return { value, unit: '折' }
  if (couponType === CouponType.Freight && !Number(publishValue)) return free
  return { sign: '¥', value: couponType === CouponType.RandomAmount || Number(publishValue) % 1 ? value : String(getPartNumber(publishValue, 'int')) }
}
