/** Separates a place's name from its description in `addressAll`. */
export const ADDRESS_ALL_SEPARATOR = '#@#'

/** The place's name and description, without the separator. */
export const formatAddressAll = (addressAll: string | null | undefined) => (addressAll ?? '').replace(ADDRESS_ALL_SEPARATOR, '')

export const formatMemberAddress = (address: { addressAll?: string, subAddress?: string, detailAddress?: string }) =>
  [formatAddressAll(address.addressAll), address.subAddress, address.detailAddress].map((part) => part ?? '').join('')
