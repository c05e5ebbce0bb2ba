import { addressAt, isMapAnswer, mapText } from '@/api/map'
import type { RegionStep } from '@/components/selectAddress.vue'
import type { Coordinates } from '@/shell'
import { ifLost } from '@/utils/ifLost'
import { getRegionCodePath } from '@/utils/regionCodes'

/** Region of a point, with the server's names or else the map's; empty when it can't be found. */
export const regionOfPlace = async (point: Coordinates, getRegionPathByCodes: (codes: string[]) => Promise<RegionStep[]>): Promise<RegionStep[]> => {
  const answer = await addressAt(point).catch(ifLost)
  const address = answer && isMapAnswer(answer) ? answer.regeocode?.addressComponent : undefined
  const codes = getRegionCodePath(address?.adcode)
  if (!address || !codes) return []
  const { provinceCode, cityCode, districtCode } = codes
  const known = await getRegionPathByCodes([provinceCode, cityCode, districtCode])
  if (known.length) return known

  const province = mapText(address.province)
  const city = mapText(address.city) || province
  const district = mapText(address.district) || city
  return [{ code: provinceCode, name: province }, { code: cityCode, name: city }, { code: districtCode, name: district }].filter(({ name }) => name)
}
