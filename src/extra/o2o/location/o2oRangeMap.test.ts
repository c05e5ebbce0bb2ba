import { expect, it } from 'vitest'
import type { RangeType } from '@/api/business'
import { findCityInfo, isMatchedCity } from './cities'
import { buildAmapStaticMapUrl, buildCustomRangePolygons, buildRangeMapData, getDefaultScale, getRangeGeocodeAddress, getRangeMapCenter, parseDistrictPolyline } from './o2oRangeMap'

const corners = [[120.1, 30.2], [120.3, 30.4], [120.2, 30.3]] as [number, number][]

it.each([
  ['pairs', corners],
  ['records', corners.map(([longitude, latitude]) => ({ longitude, latitude }))],
  ['records with short field names', corners.map(([lng, lat]) => ({ lng, lat }))],
  ['a text', '120.1,30.2;120.3,30.4;120.2,30.3'],
])('reads a range from %s', (_, points) => {
  const [polygon] = buildCustomRangePolygons({ polygonList: [{ points }] })
  expect(polygon!.points).toEqual(corners.map(([longitude, latitude]) => ({ longitude, latitude })))
  expect(getRangeMapCenter({ areaList: [{ polygonList: [{ points }] }] })).toEqual({ longitude: 120.2, latitude: 30.3 })
})

it('ignores areas with fewer than three valid points', () => {
  expect(buildCustomRangePolygons({ polygonList: [{ points: corners.slice(1) }, { points: '120.1,30.2;120.3,;a,b;120.2,30.3' }] })).toEqual([])
  expect(parseDistrictPolyline('120,30;121,30;121,31|120,30')).toHaveLength(1)
  expect(parseDistrictPolyline('')).toEqual([])
})

it.each<[RangeType[], number]>([
  [[1, 2], 11],
  [[2, 2], 10],
  [[1], 12],
  [[2], 11],
  [[], 11],
])('shows areas of the types %j at the map scale %i', (types, scale) => {
  expect(getDefaultScale({ areaList: types.map((rangeType) => ({ rangeType })) })).toBe(scale)
})

it('reports a district without a code, and draws the other areas', async () => {
  const data = await buildRangeMapData({ areaList: [{ rangeType: 2, sort: 1 }, { rangeType: 1, sort: 2, polygonList: [{ points: corners }] }, { rangeType: 3 as RangeType, sort: 0 }] })
  expect(data).toMatchObject({ districtFailed: true, center: { longitude: 120.1, latitude: 30.2 }, polygons: [{ strokeWidth: 3 }] })
})

it('builds the address to look up for a city, and the URL of its map picture', () => {
  expect(getRangeGeocodeAddress({ cityName: '宁波市', provinceName: '浙江省', areaList: [{ name: '鄞州区', sort: 2 }, { districtName: '海曙区', sort: 1 }] })).toBe('浙江省宁波市海曙区')
  expect(buildAmapStaticMapUrl({ longitude: 120.2, latitude: 30.3 })).toContain('staticmap?location=120.2%2C30.3&zoom=11&size=650*214&markers=mid%2C%2CA%3A120.2%2C30.3&key=')
  expect(buildAmapStaticMapUrl(undefined)).toBe('')
})

const cities = [{ id: 1, cityCode: '330100', cityName: '杭州市' }, { cityCode: '330200', cityName: '宁波市' }]

it.each([
  [{ id: '1' }, 0],
  [{ id: '9', cityCode: '330200', cityName: '宁波市' }, 1],
  [{ id: '', cityCode: '330200', cityName: '别处' }, 1],
  [{ cityName: '宁波市' }, 1],
  [{ cityName: '别处' }, undefined],
  [{}, 0],
])('finds the city of %j', (query, index) => {
  expect(findCityInfo(cities, query)).toBe(index === undefined ? undefined : cities[index])
})

it('checks whether the stored city matches the requested one', () => {
  expect(isMatchedCity(cities[1], { id: '', cityCode: '330200', cityName: '宁波市' })).toBe(true)
  expect(isMatchedCity(cities[1], { id: '2', cityName: '宁波市' })).toBe(false)
  expect(isMatchedCity(cities[1], { cityCode: '330100' })).toBe(false)
  expect(isMatchedCity(undefined, {})).toBe(false)
})
