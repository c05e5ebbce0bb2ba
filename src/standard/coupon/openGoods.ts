import type { CouponRow } from '@/api/promotion'
import { openPage } from '@/shell'
import { isTakeawayCoupon } from './couponUseRange'

/** Opens goods for which a coupon is valid: in same-city stores for a takeaway coupon, otherwise the list of goods with `query`. */
export const openGoods = (coupon: CouponRow, query: Record<string, unknown>) => {
  const storeId = Number(coupon.storeId)
  if (!isTakeawayCoupon(coupon)) openPage('/standard/product/list', query)
  else if (storeId > 0) openPage('/extra/o2o/store/index', { storeId })
  else openPage('/extra/o2o/goods/list', { source: 'coupon' })
}
