import { computed } from 'vue'
import type { Id } from '@/api/goods'
import { storeCouponList } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { useReceiveCoupon } from '@/composables/useReceiveCoupon'

/** The coupons of a store that fit a goods, and taking them. */
export const useCoupons = (query: { storeId: Id, goodsId: Id }, askLogin: () => void) => {
  const { data, load } = useAnswer(() => storeCouponList({ ...query, current: 1, pageSize: 10 }), { immediate: true })
  return { couponList: computed(() => data.value?.list ?? []), ...useReceiveCoupon(() => load(), askLogin) }
}
