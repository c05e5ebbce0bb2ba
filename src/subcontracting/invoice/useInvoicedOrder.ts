import { computed } from 'vue'
import { orderDetail } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { useLocation } from '@/store/location'

/** Loads the order that an invoice is for. `part`: the first store's part of the order, `goods`: the first order line. */
export const useInvoicedOrder = (orderSn = '') => {
  const { data: order, load } = useAnswer(orderDetail)
  const part = computed(() => order.value?.childOrdersVOS?.[0])
  const goods = computed(() => part.value?.orderProductListVOList[0])

  const { latitude, longitude } = useLocation().area_variant
  void load({ orderSn, ...latitude && longitude ? { latitude, longitude } : {} })
  return { order, part, goods }
}
