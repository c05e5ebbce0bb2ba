import type { ReceivableCoupon } from '@/api/promotion'
import { getPartNumber } from '@/utils/common'

export interface CouponFigure { sign?: string, value: string, unit?: string }

const free = { value: '免运费' }

/** A coupon's value, to show in large letters: "¥20", "8.5折" or "免运费". */
export const couponFigure = ({ couponType, publishValue, randomMax }: ReceivableCoupon): CouponFigure => {
  if (Number(couponType) === 2) return { value: Number(publishValue).toFixed(1), unit: '折' }
  const amount = Number(Number(couponType) === 3 ? randomMax : publishValue)
  if (!amount) return free
  return { sign: '¥', value: String(amount) }
}

/** The value as same-city stores show it, with exact decimals: "¥20", "¥8.50", "8.50折". */
export const exactFigure = ({ couponType, publishValue = '' }: Pick<ReceivableCoupon, 'couponType' | 'publishValue'>): CouponFigure => {
  const type = Number(couponType)
  const value = String(getPartNumber(publishValue, 'all'))
  if (type === 2) return { value, unit: '折' }
  if (type === 4 && !Number(publishValue)) return free
  return { sign: '¥', value: type === 3 || Number(publishValue) % 1 ? value : String(getPartNumber(publishValue, 'int')) }
}
