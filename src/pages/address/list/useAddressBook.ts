import { computed } from 'vue'
import { addressList, changeDefaultAddress, deleteAddress } from '@/api/address'
import type { MemberAddress } from '@/api/member'
import { addressesOfOrder, preferDefault } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { foundIn, useOnce } from '@/composables/useOnce'
import { useEvent } from '@/shell'
import { L } from '@/utils/base'
import { pause } from '@/utils/common'
import { followAddress } from '@/utils/deliveryArea'
import type { Answer } from '@/utils/request'
import { shownRows } from './addressRows'

interface Purpose { source?: string, storeId?: string, deliverType?: string, sourceId?: string, sourceOrderAddress?: string }
type Rows = MemberAddress[]

/** The member's addresses, filtered for the purpose that the address book was opened for. */
export const useAddressBook = (purpose: Purpose) => {
  const { data: book, hasFailed, load } = useAnswer(addressList)
  const getAddressList = () => load(purpose.storeId)
  void getAddressList()
  // Loads a new address while its form is still closing, so that the buyer doesn't go back before it is taken.
  // The pause lets a change made on this page reach the rows first.
  useEvent('addressChanged', () => void pause(0).then(getAddressList))

  /** Undefined until loaded. */
  const rows = computed(() => book.value && shownRows(book.value.list, purpose))
  /** Number of all addresses, including hidden ones. */
  const addressCount = computed(() => book.value?.list.length ?? 0)
  const chosenId = computed(() => addressesOfOrder(rows.value ?? [], purpose.sourceOrderAddress ?? '').at(-1)?.addressId ?? purpose.sourceId)

  const { run } = useOnce('')
  /** Sends a change to the server, then applies it to the rows on the page. `isDone` recognises a change whose response was lost. */
  const change = async (row: string, send: () => Promise<Answer>, isDone: (list: Rows) => boolean, changed: (list: Rows) => Rows) => {
    const done = await run({ row, send, find: () => foundIn(addressList(), ({ list }) => isDone(list), L('操作成功')), change: 'addressChanged' })
    if (!done) return undefined
    book.value = { ...book.value!, list: changed(book.value!.list) }
    return done.msg
  }

  const toggleDefault = async ({ addressId, isDefault }: MemberAddress) => {
    const next = isDefault === 1 ? 0 : 1
    const done = await change(
      `${addressId}: ${next}`,
      () => changeDefaultAddress(addressId, next),
      (list) => list.some((row) => row.addressId === addressId && (row.isDefault ?? 0) === next),
      (list) => list.map((row) => ({ ...row, isDefault: row.addressId === addressId ? next : 0 })),
    )
    if (done !== undefined && next) preferDefault()
    return done
  }
  const remove = async ({ addressId }: MemberAddress) => {
    const done = await change(
      String(addressId),
      () => deleteAddress(addressId),
      (list) => !list.some((row) => row.addressId === addressId),
      (list) => list.filter((row) => row.addressId !== addressId),
    )
    if (done !== undefined) followAddress(addressId)
    return done
  }
  return { rows, hasFailed, addressCount, chosenId, toggleDefault, remove }
}
