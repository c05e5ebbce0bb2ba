import { shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { storeCouponList, type ReceivableCoupon } from '@/api/promotion'
import { useReceiveCoupon } from '@/composables/useReceiveCoupon'
import { dataOf } from '@/utils/common'

/** The coupons of a store that fit a goods, and taking them. */
export const useCoupons = (query: { storeId: Id, goodsId: Id }, askLogin: () => void) => {
  const couponList = shallowRef<ReceivableCoupon[]>([])
  const load = async () => {
    const data = await dataOf(storeCouponList({ ...query, current: 1, pageSize: 10 }))
    if (data) couponList.value = data.list
  }
  void load()
  return { couponList, ...useReceiveCoupon(load, askLogin) }
}
