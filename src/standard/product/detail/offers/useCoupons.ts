import { computed } from 'vue'
import type { Id } from '@/api/goods'
import { storeCouponList } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { useReceiveCoupon } from '@/composables/useReceiveCoupon'

/** The store's coupons that are valid for the goods, and the action to receive one. */
export const useCoupons = (query: { storeId: Id, goodsId: Id }, askLogin: () => void) => {
  const { data, load } = useAnswer(() => storeCouponList({ ...query, current: 1, pageSize: 10 }), { immediate: true })
  return { couponList: computed(() => data.value?.list ?? []), ...useReceiveCoupon(() => load(), askLogin) }
}
