import type { Place } from '../rules/places'
import { demoCity, regions } from '../seed/regions'

/** A district and its centre. Every place belongs to the district with the nearest centre. */
interface District extends Place { adcode: string, province: string, city: string, district: string }

/** Centres of the cities. Their districts are placed around them. */
const cities: Record<string, [longitude: number, latitude: number]> = {
  杭州市: [demoCity.longitude, demoCity.latitude],
  宁波市: [121.55, 29.87], 温州市: [120.7, 28], 嘉兴市: [120.755, 30.746], 湖州市: [120.087, 30.894], 绍兴市: [120.58, 30.03],
  金华市: [119.647, 29.079], 衢州市: [118.859, 28.97], 舟山市: [122.207, 29.985], 台州市: [121.421, 28.656], 丽水市: [119.923, 28.468],
  北京市: [116.407, 39.904], 上海市: [121.474, 31.23], 南京市: [118.797, 32.06], 无锡市: [120.312, 31.491], 苏州市: [120.585, 31.299],
  广州市: [113.264, 23.129], 深圳市: [114.058, 22.543],
}

/** Real centres of the demo city's districts. */
const known: Record<string, [longitude: number, latitude: number]> = {
  330102: [120.195, 30.226], 330105: [120.142, 30.319], 330106: [120.13, 30.259], 330108: [120.212, 30.208], 330109: [120.264, 30.184],
  330110: [119.978, 30.274], 330111: [119.96, 30.048], 330112: [119.725, 30.234], 330113: [120.299, 30.419], 330114: [120.494, 30.322],
  330122: [119.691, 29.793], 330127: [119.042, 29.609], 330182: [119.281, 29.475],
}

/** Centre of a city's n-th district. The districts form a spiral around the city's centre. */
const around = ([longitude, latitude]: [number, number], index: number): [number, number] =>
  [longitude + 0.04 * Math.sqrt(index) * Math.cos(index * 2.4), latitude + 0.04 * Math.sqrt(index) * Math.sin(index * 2.4)]

export const districts: District[] = regions.flatMap((province) => province.children.flatMap((city) => city.children.map((row, index) => {
  const adcode = row.regionCode.slice(0, 6)
  const [longitude, latitude] = known[adcode] ?? around(cities[city.regionName], index)
  return { adcode, province: province.regionName, city: city.regionName, district: row.regionName, longitude, latitude }
})))

const apart = (a: Place, b: Place) => Math.hypot(a.longitude - b.longitude, a.latitude - b.latitude)

/** Half the width of a district without neighbouring districts, in degrees. */
const reach = 0.4

/** The district of a place, unless it lies far from all of them. */
export const districtAt = (place: Place): District | undefined => {
  const nearest = districts.reduce((best, row) => apart(row, place) < apart(best, place) ? row : best)
  return Math.max(Math.abs(nearest.longitude - place.longitude), Math.abs(nearest.latitude - place.latitude)) <= reach ? nearest : undefined
}

/** Cuts off the part of an outline that is nearer to `other` than to `own`. */
const cut = (ring: Place[], own: Place, other: Place) => ring.flatMap((to, index) => {
  const from = ring.at(index - 1)!
  const lead = (place: Place) => apart(place, other) ** 2 - apart(place, own) ** 2
  const share = lead(from) / (lead(from) - lead(to))
  const border = lead(from) < 0 !== lead(to) < 0
    ? [{ longitude: from.longitude + share * (to.longitude - from.longitude), latitude: from.latitude + share * (to.latitude - from.latitude) }]
    : []
  return lead(to) < 0 ? border : [...border, to]
})

const outlineOf = (own: District): Place[] => {
  const corners = [[-1, -1], [1, -1], [1, 1], [-1, 1]]
    .map(([east, north]) => ({ longitude: own.longitude + east * reach, latitude: own.latitude + north * reach }))
  return districts.reduce((ring, other) => other === own ? ring : cut(ring, own, other), corners)
}

/** Outlines of a district, or of all districts of a city or province. */
export const outlines = (code: string): Place[][] => {
  const start = code.slice(0, 6).replace(/(00)+$/, '')
  return districts.filter(({ adcode }) => adcode.startsWith(start)).map(outlineOf)
}

/** The city named in a text, with or without the ending "市". */
export const cityIn = (text = ''): Place & { name: string } | undefined => {
  const name = Object.keys(cities).find((city) => text.includes(city.slice(0, -1)))
  if (!name) return undefined
  const [longitude, latitude] = cities[name]
  return { name, longitude, latitude }
}
