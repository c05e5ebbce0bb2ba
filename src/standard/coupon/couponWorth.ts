import { CouponType, type CouponRow } from '@/api/promotion'
import { getPartNumber } from '@/utils/common'

export interface Worth { sign?: string, whole: string, rest?: string, unit?: string }

/** A coupon's value, split so that its main figure can be larger: "¥ 20", "¥ 5 .50", "8 .5 折" or "免运费". */
export const couponWorth = ({ couponType, publishValue = 0 }: Pick<CouponRow, 'couponType' | 'publishValue'>, hasCents = false): Worth => {
  if (couponType === CouponType.Discount) {
    const [whole = '', tenths] = Number(publishValue).toFixed(1).split('.')
    return { whole, rest: `.${tenths}`, unit: '折' }
  }
  if (couponType === CouponType.Freight && !(Number(publishValue) > 0)) return { whole: '免运费' }
  const isExact = hasCents && couponType !== CouponType.Freight || String(publishValue).includes('.')
  return { sign: '¥', whole: String(getPartNumber(publishValue, 'int')), ...isExact && { rest: String(getPartNumber(publishValue, 'decimal')) } }
}
