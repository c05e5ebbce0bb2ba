import type { CouponRow } from '@/api/promotion'
import { openPage } from '@/shell'
import { isTakeawayCoupon } from './couponUseRange'

/** Opens a page with goods for which a coupon is valid. For takeaway coupons, this is a same-city store or the list of these stores. For other coupons, it is the list of goods of the store that issued the coupon, or of all stores, opened with `query`. */
export const openGoods = (coupon: CouponRow, query: Record<string, unknown>) => {
  const storeId = Number(coupon.storeId)
  if (!isTakeawayCoupon(coupon)) openPage('/standard/product/list', { ...query, ...storeId > 0 && { storeId } })
  else if (storeId > 0) openPage('/extra/o2o/store/index', { storeId })
  else openPage('/extra/o2o/goods/list', { source: 'coupon' })
}
