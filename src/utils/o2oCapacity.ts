import { matchCapacity, type CapacityArea, type CapacityCity } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import type { Answer } from '@/utils/request'

/** A location, with all the field names that the app's records use for it. */
export type LocationRecord = Partial<Record<
  'latitude' | 'lat' | 'longitude' | 'lng' | 'lon' | 'adcode' | 'adCode' | 'districtCode' | 'areaCode' | 'countyCode' | 'regionCode', number | string | null
>> & { location?: string }

/** A location as the server expects it. */
interface MatchLocation { latitude: number | string, longitude: number | string, districtCode?: string, adcode?: string }

export { capacityRanges as getO2oCapacityRangeList } from '@/api/business'

const bySort = (a: { sort?: number }, b: { sort?: number }) => (a.sort ?? 0) - (b.sort ?? 0)
const areasOf = ({ areaList, districtList, children }: CapacityCity): CapacityArea[] => {
  const areas = areaList ?? districtList ?? children
  return Array.isArray(areas) ? [...areas].sort(bySort) : []
}

/** The cities that have same-city delivery, with their areas, in display order. */
export const normalizeCapacityCityList = (list: unknown = []) => {
  const cities = Array.isArray(list) ? list as (CapacityCity | null)[] : []
  return cities
    .filter((city): city is CapacityCity => Boolean(city) && city!.state !== 0)
    .sort(bySort)
    .map((city) => {
      const areaList = areasOf(city)
      return {
        ...city,
        areaList,
        cityCode: city.cityCode || areaList[0]?.cityCode || '',
        cityName: city.cityName || areaList[0]?.cityName || city.name || '',
        areaNameText: areaList.map((area) => area.districtName || area.name).filter(Boolean).join('、'),
      }
    })
}

/** A district's six-digit code; longer codes are accepted if only zeros follow. */
const shortCode = (code: unknown) => {
  const text = String(code ?? '').trim()
  return text.length === 6 ? text : /^(\d{6})0+$/.exec(text)?.[1] ?? ''
}

/** Converts a location to the server's format; null without coordinates. */
export const normalizeO2oLocation = (place: LocationRecord | null = {}): MatchLocation | null => {
  const source = place ?? {}
  const [lng, lat] = (source.location || '').split(',').map((part) => part.trim())
  const latitude = source.latitude || source.lat || lat
  const longitude = source.longitude || source.lng || source.lon || lng
  if (!latitude || !longitude) return null
  const adcode = shortCode(source.adcode || source.adCode)
  const district = source.districtCode || source.areaCode || source.countyCode || source.regionCode
  const districtCode = district ? shortCode(district) : adcode
  return { latitude, longitude, ...districtCode && { districtCode }, ...adcode && { adcode } }
}

const isOne = (value: unknown) => value === true || value === 1 || value === '1'
const isMatch = (data: unknown) => {
  if (typeof data !== 'object' || !data) return isOne(data)
  const { matched, match } = data as { matched?: unknown, match?: unknown }
  return isOne(matched) || isOne(match)
}

/** Whether same-city delivery reaches a place. Rejects when the server can't be reached. */
export const matchO2oCapacity = async (place: LocationRecord | null): Promise<Partial<Answer<unknown>> & { matched: boolean, location: MatchLocation | null }> => {
  const location = normalizeO2oLocation(place)
  if (!location) return { state: AnswerState.Refused, matched: false, location }
  const answer = await matchCapacity(location)
  return { ...answer, matched: answer.state === 200 && isMatch(answer.data), location }
}
