import { watch } from 'vue'
import type { MemberAddress } from '@/api/member'
import { useMove } from '@/shell'

/**
 * Calls `take` with the address that a buyer has just added, once its form has closed. Buyers who read that the address was added go back,
 * and wouldn't notice that their order still has the old one. `rows` is undefined until loaded.
 */
export const useNewAddress = (rows: () => MemberAddress[] | undefined, take: (address: MemberAddress) => unknown) => {
  const move = useMove()
  watch(rows, (now, before) => {
    const added = before && now?.find(({ addressId }) => !before.some((row) => row.addressId === addressId))
    if (added) move(() => take(added))
  })
}
