import { RangeType } from '@/api/codes/business'
import type { Endpoints } from '../answer'
import { districtAt } from '../map/districts'
import { placeOf, type Place } from '../rules/places'
import { placeAt } from '../seed/stores'

/** Corners of the delivery area: an octagon around the demo city's centre, with a radius of nine kilometres. */
const ring: Place[] = Array.from({ length: 8 }, (_, corner) =>
  placeAt(Math.round(9000 * Math.cos(corner * Math.PI / 4)), Math.round(9000 * Math.sin(corner * Math.PI / 4))))

const district = (adcode: string, districtName: string, cityName: string) =>
  ({ rangeType: RangeType.District, adcode, districtName, cityName, cityCode: `${adcode.slice(0, 4)}00`, provinceName: '浙江省', sort: 2 })

/** Cities with same-city delivery, and their delivery areas. */
const cities = [
  {
    cityCode: '330100', cityName: '杭州市', provinceName: '浙江省', sort: 1, state: 1,
    areaList: [
      { ...district('', '市区', '杭州市'), cityCode: '330100', rangeType: RangeType.Polygons, sort: 1, polygonList: [{ points: ring.map(({ longitude, latitude }) => [longitude, latitude]) }] },
      district('330109', '萧山区', '杭州市'),
    ],
  },
  { cityCode: '330200', cityName: '宁波市', provinceName: '浙江省', sort: 2, state: 1, areaList: [district('330203', '海曙区', '宁波市'), district('330212', '鄞州区', '宁波市')] },
  { cityCode: '330400', cityName: '嘉兴市', provinceName: '浙江省', sort: 3, state: 1, areaList: [] },
  // `state` 0: the delivery hasn't started in this city yet.
  { cityCode: '330600', cityName: '绍兴市', provinceName: '浙江省', sort: 4, state: 0, areaList: [district('330602', '越城区', '绍兴市')] },
]

/** Whether a place is inside a polygon. If it is, a line from the place to the east crosses an odd number of edges. */
const isInside = (place: Place, corners: Place[]) => corners.filter((a, index) => {
  const b = corners[(index + 1) % corners.length]
  const isCrossed = a.latitude > place.latitude !== b.latitude > place.latitude
  return isCrossed && place.longitude < a.longitude + (place.latitude - a.latitude) / (b.latitude - a.latitude) * (b.longitude - a.longitude)
}).length % 2 === 1

const isServed = (place: Place) => isInside(place, ring)
  || cities.some((city) => city.state && city.areaList.some((area) => area.adcode && area.adcode === districtAt(place)?.adcode))

export const endpoints: Endpoints = {
  'GET v3/business/front/operation/capacityCity/rangeList': () => cities,
  'GET v3/business/front/operation/capacityCity/match': ({ data }) => {
    const place = placeOf(data)
    return { matched: Boolean(place && isServed(place)) }
  },
}
