import { addressAt, mapText, type AddressComponent, type MapAddress } from '@/api/map'
import { getSettings } from '@/api/system'
import { platform, storage, toMapPoint, type Coordinates, type PhoneError } from '@/shell'
import { globalData } from '@/store/globalData'
import type { Area, CityInfo, FailureReason } from '@/store/location'
import { getLocationWithPurpose } from '@/utils/app-permission-purpose'

/** The stored result of the last attempt to locate the phone, also of a failed one; statistics use it. */
export interface LocatedRecord {
  /** "longitude,latitude", empty when nothing was found. */
  location: string
  cityName: string
  cityCode: string
  provinceName: string
  provinceCode: string
  regionData?: { name: string, desc: string }
  adcode?: string
  failureReason?: FailureReason
}

const nowhere: LocatedRecord = { location: '', cityName: '', cityCode: '', provinceName: '', provinceCode: '' }

/** Name and description of an address. Without a building or neighbourhood, the street is the name. */
export const describe = ({ province, city, district, building, neighborhood }: AddressComponent, address: string) => {
  const area = mapText(district)
  // Some cities have no districts.
  const last = area || mapText(city) || mapText(province)
  const street = last ? address.split(last).at(-1)! : address
  const name = mapText(building?.name) || mapText(neighborhood?.name) || street
  return platform === 'android' ? { name, desc: area + street } : { name: street, desc: area }
}

const recordOf = ({ longitude, latitude }: Coordinates, found: MapAddress | undefined): LocatedRecord => {
  const location = `${longitude},${latitude}`
  if (!found) return { ...nowhere, location }
  const { addressComponent: address, formatted_address } = found
  const province = mapText(address.province)
  const cityName = mapText(address.city) || province
  return {
    ...nowhere,
    location,
    cityName,
    provinceName: cityName === province ? cityName.slice(0, -1) : '',
    regionData: describe(address, mapText(formatted_address)),
    adcode: address.adcode,
  }
}

const locate = async (): Promise<LocatedRecord> => {
  try {
    const place = await getLocationWithPurpose('location.nearby')
    const answer = await addressAt(toMapPoint(place)).catch(() => undefined)
    return recordOf(place, answer?.regeocode)
  } catch (error) {
    const { errMsg = '' } = error as PhoneError
    console.warn('获取位置失败', errMsg || error)
    return { ...nowhere, failureReason: errMsg.includes('permission') ? 'permission_denied' : 'location_failed' }
  }
}

let locating: Promise<LocatedRecord> | undefined
/** Locates the phone; simultaneous calls share one result. */
export const getAppLocation = () => locating ??= locate().finally(() => void (locating = undefined))

/** Reason not to locate the phone. A setting on the server forbids it while an app store reviews the app. If the setting can't be read, the phone isn't located either. */
const refusal = async (): Promise<FailureReason | undefined> => {
  if (globalData.locate_setting) return undefined
  const answer = await getSettings('app_apply_market_review').catch(() => undefined)
  const reason = answer?.state !== 200 ? 'setting_failed' : Number(answer.data[0]) === 1 ? 'review_disabled' : undefined
  globalData.locate_setting = !reason
  return reason
}

export const getLocation = async (): Promise<LocatedRecord> => {
  const failureReason = await refusal()
  const record = failureReason ? { ...nowhere, failureReason } : await getAppLocation()
  storage.set('location', record)
  return record
}

const areaOf = ({ cityName, cityCode, location, regionData, adcode }: LocatedRecord): Area => {
  const [longitude, latitude] = location.split(',')
  return { cityName, latitude, longitude, cityCode, regionData, ...adcode && { adcode, districtCode: adcode } }
}

/** The buyer's location. It is determined once per run of the app, or again with `isRestore`. */
export const initCityInfo = async (isRestore = false): Promise<CityInfo> => {
  if (!isRestore && globalData.locationInfo) return { state: 200, ...globalData.locationInfo }
  const record = await getLocation()
  if (!record.cityName || !record.location) return { state: 500, reason: record.failureReason ?? 'location_failed' }
  globalData.locationInfo = areaOf(record)
  return { state: 200, ...globalData.locationInfo }
}
