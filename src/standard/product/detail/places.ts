import { addressAt, isMapAnswer, mapText } from '@/api/map'
import type { MemberAddress } from '@/api/member'
import type { Place } from '@/shell'
import type { Area } from '@/store/location'
import { L } from '@/utils/base'
import { formatAddressAll, formatMemberAddress } from '@/utils/common'

export interface Destination {
  /** Text that the page shows for the place. */
  curAddress: string
  /** Twelve-digit code of the district; undefined while it isn't known. */
  cityCode?: string
  /** Id of the member's address, if the place is one. */
  sourceId?: number | string
}

type Address = Pick<MemberAddress, 'addressId' | 'addressAll' | 'detailAddress' | 'districtCode' | 'cityCode'>

export const fullAddress = ({ addressAll, detailAddress }: Pick<Address, 'addressAll' | 'detailAddress'>, between = '') =>
  formatAddressAll(addressAll) + between + (detailAddress ?? '')

export const toAddress = (address: Address): Destination => ({
  curAddress: fullAddress(address),
  sourceId: address.addressId,
  cityCode: Number(address.districtCode) ? String(address.districtCode) : String(address.cityCode),
})

const asDistrict = (code: string) => code.length === 6 ? `${code}000000` : code

/** Converts the delivery place that the app has stored for same-city shopping. */
export const toArea = (area: Area): Destination => {
  const { way, addressId, name, address, detailAddress, addressAll, regionData, districtCode, adcode, cityCode } = area
  return {
    curAddress: way === 'address'
      ? formatMemberAddress(area)
      : name || address || detailAddress || addressAll || regionData?.name || '',
    sourceId: addressId,
    // A place without a district has the code "0".
    cityCode: asDistrict(String([districtCode, adcode, cityCode].find(Number) ?? '')),
  }
}

/** Converts a place chosen on the map. Throws an error with a message for the buyer when the place's district can't be found. */
export const toPlace = async (place: Partial<Place>): Promise<Destination> => {
  const { latitude, longitude } = place
  const answer = latitude && longitude ? await addressAt({ latitude, longitude }) : undefined
  const { addressComponent, formatted_address } = answer && isMapAnswer(answer) && answer.regeocode || {}
  if (!addressComponent || String(addressComponent.adcode).length !== 6) throw new Error(L('定位地址解析失败'))
  const { adcode, building, neighborhood } = addressComponent
  const names = [place.name, mapText(building?.name), mapText(neighborhood?.name), mapText(formatted_address), place.address]
  return { curAddress: names.find(Boolean) ?? '', cityCode: asDistrict(String(adcode)) }
}

export const fitsOneLine = (curAddress: string, expressFee = 0, sales = 0) => curAddress.length < 10 && expressFee < 10000 && sales < 10000
