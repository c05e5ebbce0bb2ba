import type { MemberAddress } from '@/api/member'

type Id = number | string | undefined

/** Where an order goes when the buyer has said nothing: a same-city order to the place that its store was chosen for. */
export const getPreferredAddress = (rows: MemberAddress[], chosenId: Id, areaId?: Id): MemberAddress | undefined => {
  const byId = (id: Id) => id ? rows.find(({ addressId }) => String(addressId) === String(id)) : undefined
  return byId(areaId) ?? byId(chosenId) ?? rows.find(({ isDefault }) => isDefault === 1) ?? rows[0]
}

/** What tells one address from another: an edited one is a new one. */
export const writtenOn = (address?: MemberAddress) => ({ ...address, isDefault: undefined, deliver: undefined })

/** Whether a parcel would reach the same person at the same place: an address may have been edited on another phone. */
export const isSameReceiver = (one: MemberAddress, other: MemberAddress) =>
  (['memberName', 'telMobile', 'addressAll', 'subAddress', 'detailAddress'] as const).every((field) => (one[field] || '') === (other[field] || ''))
