import type { Area } from '@/store/location'
import { formatAddressAll } from '@/utils/common'

/** Possible names of a place, depending on how the place was chosen (`way`). The first name that isn't empty shows. */
const names: Record<string, (area: Area) => (string | undefined)[]> = {
  poi: ({ name, address, cityName }) => [name, address, cityName],
  locate: ({ regionData, name, address, cityName }) => [regionData?.name, name, address, cityName],
  address: ({ addressAll, subAddress, detailAddress }) => [formatAddressAll(addressAll), subAddress, detailAddress],
  choose: ({ name, address, detailAddress, cityName }) => [name, address, detailAddress, cityName],
}

/** Name of the delivery address, or an empty text if it has none. */
export const formatLocationName = (area: Area): string => names[area.way ?? '']?.(area).find(Boolean) ?? ''

/** Whether the area is known well enough for same-city delivery. */
export const hasAvailableArea = ({ latitude, longitude, way, name, detailAddress, address, addressAll }: Area): boolean =>
  Boolean(latitude && longitude) || way !== 'locate' && way !== undefined && Boolean(name || detailAddress || address || addressAll)
