import type { MemberAddress } from '@/api/member'
import type { Area } from '@/store/location'

type Id = number | string | undefined

/** Where an order goes when the buyer has said nothing: a same-city order to the place that its store was chosen for. */
export const getPreferredAddress = (rows: MemberAddress[], chosenId: Id, areaId?: Id): MemberAddress | undefined => {
  const byId = (id: Id) => id ? rows.find(({ addressId }) => String(addressId) === String(id)) : undefined
  return byId(areaId) ?? byId(chosenId) ?? rows.find(({ isDefault }) => Number(isDefault) === 1) ?? rows[0]
}

/** The same-city shopping goes on around the address that an order is sent to. */
export const areaOf = (area: Area, address: MemberAddress): Area => ({
  ...area,
  way: 'address',
  detailAddress: address.detailAddress,
  subAddress: address.subAddress ?? '',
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
