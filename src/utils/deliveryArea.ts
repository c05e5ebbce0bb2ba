import type { MapPlace } from '@/api/map'
import type { MemberAddress } from '@/api/member'
import { toMapPoint, type Coordinates, type Place } from '@/shell'
import { useLocation, type Area } from '@/store/location'

/** A place's coordinates on the map, if they are known. A position from the phone needs a conversion, because Chinese maps don't use GPS coordinates. */
export const mapPointOf = ({ way = 'locate', latitude, longitude }: Area): Coordinates | undefined => {
  if (!latitude || !longitude) return undefined
  const point = { latitude: Number(latitude), longitude: Number(longitude) }
  return way === 'locate' ? toMapPoint(point) : point
}

/** Converts a member's address into the place for same-city shopping. */
export const areaOfAddress = (address: MemberAddress): Area => ({
  way: 'address',
  detailAddress: address.detailAddress,
  subAddress: address.subAddress || '',
  addressAll: address.addressAll,
  rawAddressAll: address.addressAll,
  addressId: address.addressId,
  cityCode: address.cityCode,
  districtCode: address.districtCode,
  adcode: address.adcode || address.districtCode,
  mobile: address.telMobile,
  latitude: address.latitude,
  longitude: address.longitude,
})

/** After a change of this address: if it is the place for same-city shopping, the place changes as well. Without `address`, it was deleted. */
export const followAddress = (addressId: MemberAddress['addressId'], address?: MemberAddress) => {
  const { areaGetter, setAreaVar, forgetAddress } = useLocation()
  if (String(areaGetter.addressId) !== String(addressId)) return
  if (address) setAreaVar(areaOfAddress(address))
  else forgetAddress()
}

/** Converts a point chosen on the map into the place for same-city shopping; its district isn't always known. */
export const areaOfPlace = (place: Place, adcode: string | undefined): Area =>
  ({ ...place, way: 'choose', ...adcode && { adcode, districtCode: adcode } })

/** A place found by a search. Some services use other fields for its district and coordinates. */
type FoundPlace = MapPlace & Partial<Record<'adCode' | 'regionCode' | 'latitude' | 'longitude', string>>

export const areaOfPoi = (poi: FoundPlace): Area => {
  const adcode = poi.adcode || poi.adCode || poi.regionCode
  const [longitude, latitude] = (poi.location ?? '').split(',')
  return {
    ...poi as Area,
    way: 'poi',
    latitude: poi.latitude || latitude,
    longitude: poi.longitude || longitude,
    ...adcode && { adcode, districtCode: adcode },
  }
}
