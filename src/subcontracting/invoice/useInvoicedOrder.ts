import { computed, shallowRef } from 'vue'
import { orderDetail, type OrderDetail } from '@/api/business'
import { useLocation } from '@/store/location'
import { msg } from '@/utils/common'

/** The order that an invoice is for, its first store's part and that one's first goods. */
export const useInvoicedOrder = (orderSn = '') => {
  const order = shallowRef<OrderDetail>()
  const part = computed(() => order.value?.childOrdersVOS?.[0])
  const goods = computed(() => part.value?.orderProductListVOList[0])

  const load = async () => {
    const { latitude, longitude } = useLocation().area_variant
    const answer = await orderDetail({ orderSn, ...latitude && longitude ? { latitude, longitude } : {} }).catch(() => undefined)
    if (answer?.state === 200) order.value = answer.data
    else msg(answer?.msg)
  }
  void load()
  return { order, part, goods }
}
