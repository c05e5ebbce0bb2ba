import { computed, ref, shallowRef } from 'vue'
import { addressList as readAddresses } from '@/api/address'
import type { MemberAddress } from '@/api/member'
import { onShow } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'

/** The member's addresses; for a goods only those that its store delivers to. */
export const useAddresses = ({ source, storeId }: { source?: string, storeId?: string }) => {
  const isForGoods = source === 'productDetail'
  const addressCount = ref(0)
  const rows = shallowRef<MemberAddress[]>([])
  const addressList = computed(() => isForGoods ? rows.value.filter(({ deliver }) => deliver) : rows.value)

  let question = 0
  const getAddressList = async () => {
    const mine = ++question
    const answer = await readAddresses(isForGoods && storeId ? storeId : undefined, 50).catch(() => undefined)
    if (mine !== question || !answer) return
    if (answer.state !== 200) return msg(answer.msg)
    rows.value = answer.data.list
    addressCount.value = answer.data.list.length
  }
  // A guest may have logged in meanwhile, an address may have been edited.
  onShow(() => useStore().hasLogin && void getAddressList())
  return { addressList, addressCount, getAddressList }
}
