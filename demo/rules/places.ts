import { ShopType } from '@/api/codes/goods'
import type { Store } from '../records'

export interface Place { latitude: number, longitude: number }

/** Approximate distance in metres, for two points in the same city. */
export function distance(a: Place, b: Place): number {
  const east = (a.longitude - b.longitude) * 111_320 * Math.cos(a.latitude * Math.PI / 180)
  const north = (a.latitude - b.latitude) * 111_320
  return Math.round(Math.hypot(east, north))
}

/** Reads the latitude and longitude of a request; undefined if they are missing or empty. */
export function placeOf(query: Record<string, unknown>): Place | undefined {
  const latitude = Number(query.latitude)
  const longitude = Number(query.longitude)
  return latitude && longitude ? { latitude, longitude } : undefined
}

export const delivers = (store: Store, place: Place) => store.shopType === ShopType.Ordinary || distance(store, place) <= store.deliveryRange
