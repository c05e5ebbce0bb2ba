/** Stands in `addressAll` between a place's name and its description. */
export const ADDRESS_ALL_SEPARATOR = '#@#'

/** The place's name with its description. */
export const formatAddressAll = (addressAll: string | null | undefined) => (addressAll ?? '').replace(ADDRESS_ALL_SEPARATOR, '')

export const formatMemberAddress = (address: { addressAll?: string, subAddress?: string, detailAddress?: string }) =>
  [formatAddressAll(address.addressAll), address.subAddress, address.detailAddress].map((part) => part ?? '').join('')
