import { addressAt, isMapAnswer, mapText, placeOfAddress } from '@/api/map'
import type { Coordinates, Place } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { getRegionCodePath, hasCodes, type RegionCodes } from '@/utils/regionCodes'

const unresolved = '定位地址解析失败'

/** Error for a place that can't be found. The user sees its message. */
export class PlaceError extends Error {}

/** Waits for the result of a search. After a `PlaceError`, shows its message and resolves to undefined. */
export const orTell = <T>(search: Promise<T>): Promise<T | undefined> => search.catch((error: unknown) => {
  if (!(error instanceof PlaceError)) throw error
  msg(L(error.message))
  return undefined
})

const codesOf = (adcode: unknown) => {
  const codes = getRegionCodePath(adcode)
  if (!codes) throw new PlaceError(unresolved)
  return codes
}

/** The region codes and the address of a point. */
export const readPoint = async (point: Coordinates) => {
  const answer = await addressAt(point)
  const address = isMapAnswer(answer) ? answer.regeocode : undefined
  return { codes: codesOf(address?.addressComponent.adcode), formatted: mapText(address?.formatted_address) }
}

/** Address texts for a chosen point: its name and, if there is one, a longer description. */
export const namesOf = ({ name, address }: Pick<Place, 'name' | 'address'>, formatted = '') => {
  const description = address || formatted
  return { addressAll: name || description, subAddress: name && description !== name ? description : '' }
}

interface Located extends RegionCodes { latitude: number | string, longitude: number | string }
interface Draft extends Located { addressAll: string, subAddress: string, detailAddress: string }

/** Completes coordinates and region codes: an address can't be saved without them. */
export const locate = async (draft: Draft): Promise<Located> => {
  const { latitude, longitude, provinceCode, cityCode, districtCode } = draft
  if (latitude && longitude) {
    const known = { latitude, longitude, provinceCode, cityCode, districtCode }
    if (hasCodes(draft)) return known
    return { ...known, ...(await readPoint({ latitude: Number(latitude), longitude: Number(longitude) })).codes }
  }
  const text = draft.addressAll + draft.subAddress + draft.detailAddress
  const answer = await placeOfAddress(text, (districtCode || cityCode).slice(0, 6) || undefined)
  const found = isMapAnswer(answer) ? answer.geocodes?.find(({ location }) => typeof location === 'string') : undefined
  if (!found) throw new PlaceError('查找不到该地址信息')
  const [foundLongitude, foundLatitude] = mapText(found.location).split(',')
  const adcode = mapText(found.adcode)
  const codes = adcode ? codesOf(adcode) : { provinceCode, cityCode, districtCode }
  if (!hasCodes(codes)) throw new PlaceError(unresolved)
  return { latitude: foundLatitude!, longitude: foundLongitude!, ...codes }
}
