import { watch } from 'vue'
import type { MemberAddress } from '@/api/member'
import { useMove } from '@/shell'

/** The address that has been added since `before`. Both lists are undefined until loaded. */
export const newIn = (now?: MemberAddress[], before?: MemberAddress[]) =>
  before && now?.find(({ addressId }) => !before.some((row) => row.addressId === addressId))

/**
 * Calls `take` with the address that a buyer has just added, once its form has closed. Buyers who read that the address was added go back,
 * and wouldn't notice that their order still has the old one. `rows` is undefined until loaded.
 */
export const useNewAddress = (rows: () => MemberAddress[] | undefined, take: (address: MemberAddress) => unknown) => {
  const move = useMove()
  watch(rows, (now, before) => {
    const added = newIn(now, before)
    if (added) move(() => take(added))
  })
}
