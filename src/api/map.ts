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
