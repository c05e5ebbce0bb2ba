import { computed, ref } from 'vue'
import { addressList, changeDefaultAddress, deleteAddress } from '@/api/address'
import type { MemberAddress } from '@/api/member'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { addressOfOrder, shownRows } from './addressRows'

interface Purpose { storeId?: string, deliverType?: string, sourceId?: string, sourceOrderAddress?: string }

/** The member's addresses as this opening of the book shows them. */
export const useAddressBook = (purpose: Purpose) => {
  const store = useStore()
  const rows = ref<MemberAddress[]>([])
  const isLoaded = ref(false)
  const hasFailed = ref(false)
  /** All addresses, those not shown too. */
  const addressCount = ref(0)
  const defaultId = ref<number | string>('')
  const chosenId = ref<number | string>(purpose.sourceId ?? '')
  const isEmpty = computed(() => isLoaded.value && !rows.value.length)

  const getAddressList = async () => {
    hasFailed.value = false
    const answer = await addressList(purpose.storeId).catch(() => undefined)
    hasFailed.value = !isLoaded.value && answer?.state !== 200
    if (answer?.state !== 200) return msg(answer ? answer.msg : L('网络异常，请稍后重试'))
    isLoaded.value = true
    const { list } = answer.data
    store.operateAddressData(list)
    addressCount.value = list.length
    defaultId.value = list.find(({ isDefault }) => Number(isDefault) === 1)?.addressId ?? 0
    rows.value = shownRows(list, purpose)
    const ofOrder = addressOfOrder(rows.value, purpose.sourceOrderAddress ?? '')
    if (ofOrder) chosenId.value = ofOrder.addressId
  }

  const toggleDefault = async ({ addressId }: MemberAddress) => {
    const isDefault = addressId === defaultId.value ? 0 : 1
    const answer = await changeDefaultAddress(addressId, isDefault).catch(() => undefined)
    if (answer?.state === 200) defaultId.value = isDefault ? addressId : ''
    else msg(answer ? answer.msg : L('网络异常，请稍后重试'))
  }

  const remove = async (addressId: number | string) => {
    const answer = await deleteAddress(addressId).catch(() => undefined)
    msg(answer ? answer.msg : L('网络异常，请稍后重试'))
    if (answer?.state !== 200) return
    rows.value = rows.value.filter((row) => row.addressId !== addressId)
    addressCount.value -= 1
    store.operateAddressData(rows.value)
  }

  void getAddressList()
  return { rows, isEmpty, isLoaded, hasFailed, addressCount, defaultId, chosenId, getAddressList, toggleDefault, remove }
}
