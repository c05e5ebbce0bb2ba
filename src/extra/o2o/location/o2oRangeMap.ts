import { RangeType, type CapacityArea, type CapacityCity } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { districtOutline, mapText, placeOfAddress } from '@/api/map'
import type { Polygon } from '@/components/map/mapLibrary'
import config from '@/config'
import { TransportError, type Coordinates } from '@/shell'
import { ifLost } from '@/utils/ifLost'

type Point = [longitude: unknown, latitude: unknown]
type Points = NonNullable<CapacityArea['polygonList']>[number]['points'] | undefined

const numberOf = (value: unknown) => value === '' || value === null ? NaN : Number(value)

const toPoints = (points: Point[]): Coordinates[] => points
  .map(([longitude, latitude]) => ({ longitude: numberOf(longitude), latitude: numberOf(latitude) }))
  .filter(({ longitude, latitude }) => Number.isFinite(longitude) && Number.isFinite(latitude))

const pairsOf = (text: string) => text.split(';').map((pair) => pair.split(',') as unknown as Point)

/** Corners of an area that was drawn on the map. The server stores them in three formats. */
const readPoints = (points: Points): Coordinates[] => {
  if (typeof points === 'string') return toPoints(pairsOf(points))
  if (!Array.isArray(points)) return []
  return toPoints(points.map((point) => Array.isArray(point) ? point : [point?.longitude ?? point?.lng, point?.latitude ?? point?.lat]))
}

const isShape = (ring: Coordinates[]) => ring.length >= 3
const draw = (points: Coordinates[]): Polygon => ({ points, strokeWidth: 3, strokeColor: '#18b85b', fillColor: '#18b85b33' })
const ringsOf = ({ polygonList }: CapacityArea) => Array.isArray(polygonList) ? polygonList.map(({ points }) => readPoints(points)) : []

export const getSortedAreaList = ({ areaList }: CapacityCity): CapacityArea[] =>
  Array.isArray(areaList) ? [...areaList].sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0)) : []

export const buildCustomRangePolygons = (area: CapacityArea): Polygon[] => ringsOf(area).filter(isShape).map(draw)

/** Converts the map service's text for a district's outline. The result has several rings (closed lines) if the district consists of separate parts. */
export const parseDistrictPolyline = (polyline = ''): Coordinates[][] =>
  polyline.split('|').map((ring) => toPoints(pairsOf(ring))).filter(isShape)

/** Centre of the city's drawn delivery areas; undefined if there are none. */
export const getRangeMapCenter = (city: CapacityCity): Coordinates | undefined => {
  const points = getSortedAreaList(city).flatMap(ringsOf).flat()
  if (!points.length) return undefined
  const mean = (part: keyof Coordinates) => Number((points.reduce((sum, point) => sum + point[part], 0) / points.length).toFixed(6))
  return { longitude: mean('longitude'), latitude: mean('latitude') }
}

export const getRangeGeocodeAddress = (city: CapacityCity): string => {
  const [area = {}] = getSortedAreaList(city)
  return [area.provinceName || city.provinceName, area.cityName || city.cityName || city.name, area.districtName || area.name].filter(Boolean).join('')
}

/** Centre of a city's map: the centre of its drawn delivery areas. If there are none, the position of the city's address. */
export const resolveRangeMapCenter = async (city: CapacityCity): Promise<Coordinates | undefined> => {
  const center = getRangeMapCenter(city)
  const address = getRangeGeocodeAddress(city)
  if (center || !address) return center
  const answer = await placeOfAddress(address)
  return toPoints(pairsOf(mapText(answer.geocodes?.[0]?.location)))[0]
}

/** Codes with twelve digits end in zeros; the map service knows the first six digits. */
const districtCodeOf = ({ adcode, districtCode }: CapacityArea) => String(adcode || districtCode || '').trim().replace(/^(\d{6})0{6}$/, '$1')

const buildDistrictPolygons = async (area: CapacityArea): Promise<Polygon[]> => {
  const code = districtCodeOf(area)
  const answer = code ? await districtOutline(code) : undefined
  return parseDistrictPolyline(answer?.districts?.[0]?.polyline).map(draw)
}

/** The delivery areas of a city. `districtFailed` is true when a district's outline is missing. */
export const buildRangeMapData = async (city: CapacityCity) => {
  const areas = getSortedAreaList(city).filter(({ rangeType }) => isAmong(rangeType, RangeType.Polygons, RangeType.District))
  const shapes = await Promise.all(areas.map((area) => area.rangeType === RangeType.Polygons ? buildCustomRangePolygons(area) : buildDistrictPolygons(area).catch(ifLost)))
  const polygons = shapes.flatMap((shape) => shape ?? [])
  if (!polygons.length && shapes.includes(undefined)) throw new TransportError('request:fail no outline')
  return {
    polygons,
    center: polygons[0]?.points[0],
    districtFailed: areas.some(({ rangeType }, index) => rangeType === RangeType.District && !shapes[index]?.length),
  }
}

export const getDefaultScale = ({ areaList = [] }: CapacityCity): number => {
  const isDrawn = areaList.some(({ rangeType }) => rangeType === RangeType.Polygons)
  return 10 + (isDrawn ? 1 : 0) + (areaList.length > 1 ? 0 : 1)
}

/** URL of a static map with a marker in the middle. */
export const buildAmapStaticMapUrl = (center: Coordinates | undefined, size = '650*214', zoom = 11): string => {
  if (!center?.longitude || !center.latitude) return ''
  const location = `${center.longitude},${center.latitude}`
  return `${config.mapHost}/v3/staticmap?location=${encodeURIComponent(location)}&zoom=${zoom}&size=${size}&markers=${encodeURIComponent(`mid,,A:${location}`)}&key=${config.webApiGdKey}`
}
