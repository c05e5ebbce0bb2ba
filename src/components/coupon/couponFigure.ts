import type { ReceivableCoupon } from '@/api/promotion'

/** What a coupon is worth, in large letters: "¥20", "8.5折" or "免运费". */
export const couponFigure = ({ couponType, publishValue, randomMax }: ReceivableCoupon): { sign?: string, value: string, unit?: string } => {
  if (Number(couponType) === 2) return { value: Number(publishValue).toFixed(1), unit: '折' }
  const amount = Number(Number(couponType) === 3 ? randomMax : publishValue)
  if (!amount) return { value: '免运费' }
  return { sign: '¥', value: String(amount) }
}
