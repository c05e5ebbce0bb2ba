import type { MemberAddress } from '@/api/member'
import { storage } from '@/shell'

type Id = number | string | undefined

/** Preselected delivery address. `areaId`: address that the buyer chose on the same-city home page. */
export const getPreferredAddress = (rows: MemberAddress[], chosenId: Id, areaId?: Id): MemberAddress | undefined => {
  const byId = (id: Id) => id ? rows.find(({ addressId }) => String(addressId) === String(id)) : undefined
  return byId(areaId) ?? byId(chosenId) ?? rows.find(({ isDefault }) => isDefault === 1) ?? rows[0]
}

/** Id of the address used last. Forgotten when the member has another default address since, which may have been chosen on another phone. */
export const lastAddressId = (book: MemberAddress[]): Id => {
  const current = book.find(({ isDefault }) => isDefault === 1)?.addressId
  const before = storage.get<Id>('defaultAddressId')
  if (current && before && String(current) !== String(before)) storage.remove('addressId')
  storage.set('defaultAddressId', current)
  return storage.get('addressId')
}

/** Lets the next order begin with the new default address, not with the one used last. An address that is chosen from now on counts again. */
export const preferDefault = () => (['addressId', 'defaultAddressId'] as const).forEach((key) => storage.remove(key))

/** The address without `isDefault` and `deliver`, which can change although nobody has edited the address. */
export const writtenOn = (address?: MemberAddress) => ({ ...address, isDefault: undefined, deliver: undefined })

/** Whether both addresses name the same person and place. One of them may have been edited on another phone. */
export const isSameReceiver = (one: MemberAddress, other: MemberAddress) =>
  (['memberName', 'telMobile', 'addressAll', 'subAddress', 'detailAddress'] as const).every((field) => (one[field] || '') === (other[field] || ''))

/**
 * Finds the order's address in the address book. `sourceOrderAddress` is door number and phone joined by ",", sometimes with the region.
 * A door number may contain commas itself, so whole texts are compared. Several places may have the same door number, such as "前台".
 */
export const addressesOfOrder = (rows: MemberAddress[], sourceOrderAddress: string) => rows.filter(({ detailAddress, telMobile }) => {
  const text = `${detailAddress},${telMobile}`
  return sourceOrderAddress === text || sourceOrderAddress.startsWith(`${text},`)
})
