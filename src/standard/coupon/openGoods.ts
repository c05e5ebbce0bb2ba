import type { CouponRow } from '@/api/promotion'
import { openPage } from '@/shell'
import { isTakeawayCoupon } from './couponUseRange'

/** Leads to what a coupon can be spent on: takeaway coupons nearby, all others in the list of goods that `query` finds. */
export const openGoods = (coupon: CouponRow, query: Record<string, unknown>) => {
  const storeId = Number(coupon.storeId)
  if (!isTakeawayCoupon(coupon)) openPage('/standard/product/list', query)
  else if (storeId > 0) openPage('/extra/o2o/store/index', { storeId })
  else openPage('/extra/o2o/goods/list', { source: 'coupon' })
}
