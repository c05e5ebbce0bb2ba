import config from '@/config'
import { http, TransportError, type Coordinates } from '@/shell'

/** The public map service has its own response format: `status` 1 means success. */
interface MapAnswer { status: number | string, info: string }

const ask = async <T>(path: string, data: Record<string, unknown>) => {
  const { data: answer } = await http<MapAnswer & T>({ url: `${config.mapHost}/${path}`, data: { key: config.webApiGdKey, ...data } })
  // A gateway may have responded in place of the service.
  if (typeof answer !== 'object') throw new TransportError('request:fail no answer')
  return answer
}

/** The service may send a text as a list. Then the text is the first entry, or empty if the list is empty. */
type MapText = string | string[]

export interface AddressComponent {
  adcode: string
  province: MapText
  city: MapText
  district?: MapText
  building?: { name: MapText }
  neighborhood?: { name: MapText }
}

export interface MapAddress { addressComponent: AddressComponent, formatted_address: MapText }

export const mapText = (text: MapText | undefined) => (Array.isArray(text) ? text[0] : text) ?? ''

/** Finds the address of a point. */
export const addressAt = ({ longitude, latitude }: Coordinates) =>
  ask<{ regeocode?: MapAddress }>('v3/geocode/regeo', { location: `${longitude},${latitude}`, extensions: 'base' })

/** Finds the coordinates of an address. The city's six-digit code narrows the search. */
export const placeOfAddress = (address: string, city?: string) =>
  ask<{ geocodes?: { location: MapText, adcode?: MapText }[] }>('v3/geocode/geo', { address, city })

/** Successful responses have status 1 and info "OK". */
export const isMapAnswer = ({ status, info }: MapAnswer) => Number(status) === 1 && info === 'OK'

export interface MapPlace { id: string, name: string, cityname?: MapText, address: MapText, distance?: MapText, location: string, adcode?: string }

const pageOfPlaces = { radius: 15000, page_size: 20 }

/** Places near a point, nearest first. `keywords` filters them. */
export const placesAround = (near: { longitude: number | string, latitude: number | string }, keywords?: string, page_num = 1, region?: string) =>
  ask<{ pois?: MapPlace[] }>('v5/place/around', { ...pageOfPlaces, location: `${near.longitude},${near.latitude}`, keywords, page_num, region })

/** Searches places by keyword, in a city or anywhere. */
export const placesNamed = (keywords: string, region?: string, page_num = 1) =>
  ask<{ pois?: MapPlace[] }>('v5/place/text', { ...pageOfPlaces, keywords, page_num, region })

/** The outline of a district, by its six-digit code: rings joined by "|", points by ";". */
export const districtOutline = (keywords: string) =>
  ask<{ districts?: { polyline?: string }[] }>('v3/config/district', { keywords, subdistrict: 0, extensions: 'all' })

export const pointOf = ({ location }: Pick<MapPlace, 'location'>): Coordinates => {
  const [longitude, latitude] = location.split(',').map(Number)
  return { latitude: latitude!, longitude: longitude! }
}
