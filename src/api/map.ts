import config from '@/config'
import { http, type Coordinates } from '@/shell'

/** The public map service answers without the mall's envelope: `status` 1 is a success. */
interface MapAnswer { status: number | string, info: string }

const ask = async <T>(path: string, data: Record<string, unknown>) =>
  (await http<MapAnswer & T>({ url: `${config.mapHost}/${path}`, data: { key: config.webApiGdKey, ...data } })).data

/** Texts come as lists, too: a list's first entry counts, an empty list is an empty text. */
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

/** The address of a place. */
export const addressAt = ({ longitude, latitude }: Coordinates) =>
  ask<{ regeocode?: MapAddress }>('v3/geocode/regeo', { location: `${longitude},${latitude}`, extensions: 'base' })

/** Where an address lies; the city's six-digit code narrows the search. */
export const placeOfAddress = (address: string, city?: string) =>
  ask<{ geocodes?: { location: MapText, adcode?: MapText }[] }>('v3/geocode/geo', { address, city })

/** The service says "1" and "OK" of a good answer. */
export const isMapAnswer = ({ status, info }: MapAnswer) => Number(status) === 1 && info === 'OK'

export interface MapPlace { id: string, name: string, address: MapText, distance?: MapText, location: string, adcode?: string }

/** Places near a point, the nearest first, or those that a word names. */
export const placesAround = (near: Coordinates, keywords?: string, page_num = 1) =>
  ask<{ pois?: MapPlace[] }>('v5/place/around', { location: `${near.longitude},${near.latitude}`, keywords, radius: 15000, page_size: 20, page_num })

export const pointOf = ({ location }: Pick<MapPlace, 'location'>): Coordinates => {
  const [longitude, latitude] = location.split(',').map(Number)
  return { latitude: latitude!, longitude: longitude! }
}
