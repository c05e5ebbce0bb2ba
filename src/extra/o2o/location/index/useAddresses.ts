import { computed } from 'vue'
import { addressList as readAddresses } from '@/api/address'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'

/** The member's addresses. If opened from a goods page, only addresses in the store's delivery area. */
export const useAddresses = ({ source, storeId }: { source?: string, storeId?: string }) => {
  const isForGoods = source === 'productDetail'
  const { data, load } = useAnswer(readAddresses, { ofMember: true })
  // Reloads on every return: a guest may have logged in, or an address may have been edited.
  onShow(() => load(isForGoods && storeId || undefined, 50))
  return {
    addressList: computed(() => data.value?.list.filter(({ deliver }) => !isForGoods || deliver) ?? []),
    addressCount: computed(() => data.value?.list.length ?? 0),
  }
}
