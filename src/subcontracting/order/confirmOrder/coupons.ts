import type { CheckoutCoupon } from '@/api/business'
import { CouponType } from '@/api/promotion'

export const sumOf = (coupons: CheckoutCoupon[]) =>
  Math.round(coupons.reduce((sum, { discount }) => sum + (Number(discount) || 0), 0) * 100) / 100

/** Value printed on a coupon, and its unit. */
export const valueOf = ({ couponType, value }: CheckoutCoupon): [value: string, unit: string] => {
  if (couponType === CouponType.Freight && !Number(value)) return ['免运费', '']
  return [String(value ?? ''), couponType === CouponType.Discount ? '折' : '元']
}

/** Selects or deselects a freight coupon. Undefined when the selected ones already cover the whole freight. */
export const toggled = (coupons: CheckoutCoupon[], codes: string[], code: string, expressFee: number): string[] | undefined => {
  const isTicked = codes.includes(code)
  if (!isTicked && sumOf(coupons.filter(({ couponCode }) => codes.includes(couponCode))) >= expressFee) return undefined
  return coupons.map(({ couponCode }) => couponCode).filter((other) => other === code ? !isTicked : codes.includes(other))
}
