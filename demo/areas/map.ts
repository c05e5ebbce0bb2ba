import { plain, type Endpoints } from '../answer'
import { cityIn, districtAt, districts, outlines } from '../map/districts'
import { mapPicture } from '../map/drawing'
import { distance, type Place } from '../rules/places'
import { demoCity } from '../seed/regions'

const streets = ['文三路', '延安路', '中山路', '解放路', '人民路', '学院路', '建设路', '和平路', '滨江大道', '湖滨路', '桂花街']
const sights = ['人民广场', '城市图书馆', '中心公园', '万象购物中心', '第一医院', '实验小学', '科技大厦', '地铁站', '体育馆', '花园小区', '湖畔酒店', '艺术馆', '农贸市场', '创业园', '老城茶馆']

const placeOf = (text: string): Place => {
  const [longitude, latitude] = text.split(',').map(Number)
  return { longitude, latitude }
}
const textOf = ({ longitude, latitude }: Place) => `${longitude.toFixed(6)},${latitude.toFixed(6)}`

const streetAt = ({ longitude, latitude }: Place) =>
  `${streets[Math.floor(longitude * 300) % streets.length]}${Math.floor(latitude * 4000) % 300 + 1}号`

/** Computes a number from a text, always the same for the same text. */
const hash = (text: string) => [...text].reduce((sum, sign) => (sum * 31 + sign.codePointAt(0)!) % 9973, 7)

/** Invents 45 places around a point, the nearest first. With keywords, the places are named after them. */
const placesAround = (centre: Place, keywords = '') => Array.from({ length: 45 }, (_, index) => {
  const name = sights[index % sights.length]
  const place = {
    longitude: centre.longitude + 0.0011 * (index + 1) * Math.cos(index * 2.4),
    latitude: centre.latitude + 0.0011 * (index + 1) * Math.sin(index * 2.4),
  }
  return {
    id: `P${hash(textOf(place) + keywords)}-${index}`,
    name: keywords ? `${keywords}（${name}店）` : index < sights.length ? name : `${name}（${streets[index % streets.length]}）`,
    address: streetAt(place),
    distance: String(distance(centre, place)),
    location: textOf(place),
    adcode: districtAt(place)?.adcode ?? '',
    cityname: districtAt(place)?.city ?? '',
  }
})

const pageOf = <T>(rows: T[], { page_num, page_size }: Record<string, string>) => {
  const size = Number(page_size) || 20
  const from = (Number(page_num || 1) - 1) * size
  return rows.slice(from, from + size)
}

const found = (fields: object) => plain({ status: '1', info: 'OK', ...fields })
const notFound = plain({ status: '0', info: 'ENGINE_RESPONSE_DATA_ERROR' })

/** The public map web service. Its responses have no { state, msg, data } around them. */
export const endpoints: Endpoints = {
  'GET map/v3/geocode/regeo': ({ data }) => {
    const place = placeOf(data.location)
    const district = districtAt(place)
    if (!district) return notFound
    const { adcode, province, city, district: name } = district
    return found({
      regeocode: {
        // For a city that is its own province, the map service returns a list.
        addressComponent: { adcode, province, city: city === province ? [city] : city, district: name, building: { name: [] }, neighborhood: { name: [] } },
        formatted_address: `${province}${city === province ? '' : city}${name}${streetAt(place)}`,
      },
    })
  },

  'GET map/v3/geocode/geo': ({ data: { address = '', city = '' } }) => {
    const isIn = (row: typeof districts[number]) => address.includes(row.city) || Boolean(city) && row.adcode.startsWith(city.slice(0, 4))
    const district = districts.find((row) => isIn(row) && address.includes(row.district)) ?? districts.find(isIn) ?? districts.find((row) => address.includes(row.district))
    if (!district) return notFound
    const rest = address.split(district.district)[1] ?? ''
    const aside = rest ? hash(rest) / 9973 - 0.5 : 0
    const location = textOf({ longitude: district.longitude + aside * 0.016, latitude: district.latitude - aside * 0.01 })
    return found({ geocodes: [{ location, adcode: district.adcode }] })
  },

  'GET map/v3/config/district': ({ data }) => {
    const rings = outlines(data.keywords)
    return rings.length ? found({ districts: [{ adcode: data.keywords, polyline: rings.map((ring) => ring.map(textOf).join(';')).join('|') }] }) : notFound
  },

  'GET map/v3/staticmap': ({ data }) => {
    const [width, height] = (data.size ?? '400*400').split('*').map(Number)
    return plain(mapPicture(placeOf(data.location), Number(data.zoom) || 11, Math.min(width, 1024), Math.min(height, 1024)), 'image/png')
  },

  'GET map/v5/place/around': ({ data }) => {
    const centre = placeOf(data.location)
    const city = cityIn(data.keywords)
    const isElsewhere = city && city.name !== districtAt(centre)?.city
    return found({ pois: isElsewhere ? [] : pageOf(placesAround(centre, data.keywords), data) })
  },
  'GET map/v5/place/text': ({ data }) =>
    found({ pois: pageOf(placesAround(cityIn(data.region) ?? cityIn(data.keywords) ?? demoCity, data.keywords), data) }),
}
