import { RiderState } from '@/api/business'
import type { RiderTrack } from '@/api/delivery'
import type { LabelPart, Marker } from '@/components/map/mapLibrary'
import { L } from '@/utils/base'
import { asset, imageUrl } from '@/utils/imageUrl'

const distanceLabel = (text: string, { distance, estimatedArrivalTime }: RiderTrack): LabelPart[] => [
  { text: `${L(text)} ` },
  ...Number(distance) ? [{ text: `${distance}m`, isStrong: true }] : [],
  ...Number(estimatedArrivalTime) ? [{ text: ' | ' }, { text: `${estimatedArrivalTime}${L('分钟')}`, isStrong: true }] : [],
]

export const riderLabel = (track: RiderTrack): LabelPart[] | undefined => {
  if (track.riderState === RiderState.ToStore) return Number(track.distance) ? distanceLabel('距商家', track) : undefined
  if (track.riderState === RiderState.AtStore) return [{ text: L('骑手已到店'), isStrong: true }, { text: `\n${L('订单即将送出')}` }]
  return track.riderState === RiderState.ToBuyer ? distanceLabel('距离您', track) : undefined
}

/** Markers for the store, the buyer and the rider. While the rider is at the store, the store has no marker. Without the rider's position, the list is empty. */
export const riderMarkers = (track: RiderTrack): Marker[] => {
  const marker = (id: string, longitude: unknown, latitude: unknown, iconPath: string): Marker =>
    ({ id, longitude: Number(longitude), latitude: Number(latitude), iconPath, pinPath: asset('order/rider.png') })
  if (!Number(track.riderLongitude) || !Number(track.riderLatitude)) return []
  return [
    ...track.riderState === RiderState.AtStore ? [] : [marker('store', track.storeLongitude, track.storeLatitude, imageUrl(track.storeLogo))],
    marker('buyer', track.longitude, track.latitude, imageUrl(track.memberAvatar)),
    { ...marker('rider', track.riderLongitude, track.riderLatitude, asset('order/rider_icon.png')), callout: riderLabel(track) },
  ]
}
