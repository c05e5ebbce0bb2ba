import { RiderState } from '@/api/business'
import type { RiderTrack } from '@/api/delivery'
import type { Line, Marker } from '@/components/map/mapLibrary'
import type { Coordinates } from '@/shell'
import { L } from '@/utils/base'
import { asset, imageOr } from '@/utils/imageUrl'

export interface DeliveryMapContent { markers: Marker[], center: Coordinates, polyline: Line[] }

type Value = RiderTrack['distance']

const pointOf = (latitude: Value, longitude: Value): Coordinates[] => {
  const point = { latitude: Number(latitude), longitude: Number(longitude) }
  return Object.values(point).every((value) => value && Number.isFinite(value)) ? [point] : []
}

const distanceText = (distance: Value) => {
  const metres = Number(distance)
  if (!Number.isFinite(metres) || metres <= 0) return ''
  return metres >= 1000 ? `${(metres / 1000).toFixed(2)}${L('公里')}` : `${Math.round(metres)}m`
}

const middleOf = (points: Coordinates[]): Coordinates => {
  const mean = (name: keyof Coordinates) => points.reduce((sum, point) => sum + point[name], 0) / points.length
  return points.length ? { latitude: mean('latitude'), longitude: mean('longitude') } : { latitude: 30.274, longitude: 120.155 }
}

const pictureOr = (picture: string | undefined, standIn: string) =>
  ({ iconPath: imageOr(picture, standIn), fallbackIcon: asset(standIn), isRound: true })

/** Markers for store, receiver and rider, as far as their positions are known, centred on the rider. `size`: size of a marker in px. */
export const riderMapContent = (track: RiderTrack, { size, receiver }: { size: number, receiver: string }): DeliveryMapContent => {
  const stores = pointOf(track.storeLatitude, track.storeLongitude)
  const receivers = pointOf(track.latitude, track.longitude)
  const riders = pointOf(track.riderLatitude, track.riderLongitude)
  const isTaken = (track.riderState ?? 0) >= RiderState.ToStore
  const distance = isTaken && distanceText(track.distance)
  const markers: Marker[] = [
    ...stores.map((point) => ({ id: 1, ...point, size, callout: L('商家'), ...pictureOr(track.storeLogo, 'o2o/shangjia.png') })),
    ...receivers.map((point) => ({ id: 2, ...point, size, callout: receiver, ...pictureOr(track.memberAvatar, 'order-detail/order_address1.png') })),
    ...riders.map((point) => ({ id: 3, ...point, size, callout: distance ? L('距离用户') + distance : L('骑手'), iconPath: asset('o2o/maskgroup.png') })),
  ]
  return {
    markers,
    center: middleOf(riders.length ? riders : markers),
    polyline: isTaken && riders.length && receivers.length ? [{ points: [...riders, ...receivers], color: '#35D463', width: 4 }] : [],
  }
}
