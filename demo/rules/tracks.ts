import { RiderState } from '@/api/codes/business'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Order, Parcel } from '../records'
import { demoCity } from '../seed/regions'
import { hour, minute, timeText } from '../time'
import { riderTexts, riderTime } from './orderMoves'
import { areaInfo } from './orderView'
import { distance } from './places'
import { storeOf } from './stores'

const speed = 250 // metres a minute

/** Position of the rider on the way to the store or the buyer. Undefined before a rider is called, and after the delivery. */
export const riderTrack = (mall: Mall, { rider, receiver, storeId, memberId }: Order) => {
  if (!rider || rider.state === RiderState.Delivered || !receiver) return
  const now = mall.clock.now()
  const store = storeOf(mall, storeId)
  const start = { latitude: store.latitude + 0.006, longitude: store.longitude - 0.008 }
  const [from, to] = rider.state === RiderState.ToBuyer ? [store, receiver] : [start, store]
  const way = rider.state === RiderState.AtStore ? 1 : Math.min(0.95, (now - rider.times[rider.state]!) / riderTime[rider.state])
  const position = {
    latitude: from.latitude + (to.latitude - from.latitude) * way,
    longitude: from.longitude + (to.longitude - from.longitude) * way,
  }
  const metres = distance(position, to)
  const wait = rider.state === RiderState.ToBuyer ? 0 : Math.ceil(distance(store, receiver) / speed) + 2
  const minutes = Math.max(1, Math.ceil(metres / speed)) + wait
  return {
    // 0 means that no rider has accepted the order yet.
    riderLatitude: rider.state === RiderState.Waiting ? 0 : position.latitude,
    riderLongitude: rider.state === RiderState.Waiting ? 0 : position.longitude,
    storeLatitude: store.latitude,
    storeLongitude: store.longitude,
    latitude: receiver.latitude,
    longitude: receiver.longitude,
    riderState: rider.state,
    riderStateValue: riderTexts[rider.state],
    distance: metres,
    estimatedArrivalTime: minutes,
    estimatedArrivalClockTime: timeText(now + minutes * minute).slice(11, 16),
    riderName: rider.name,
    riderPhone: rider.phone,
    riderAvatar: '/images/avatar/5.png',
    logisticName: '蜂速同城',
    storeLogo: `/images/store/${store.motif}.png`,
    memberAvatar: mall.members.find((row) => row.memberId === memberId)!.memberAvatar,
  }
}

const stopsTo = (town: string): [hours: number, text: string][] => [
  [0, '商家已发货，包裹等待揽收'],
  [2, '【杭州市】快件已被揽收，揽收员：小方，电话 13900008888'],
  [6, '【杭州市】快件已到达杭州转运中心'],
  [14, `【杭州市】快件已离开杭州转运中心，发往${town}网点`],
  [26, `【${town}】快件正在派送，派送员：小陈，电话 13900009999`],
]

type Sent = Pick<Parcel, 'expressCode' | 'expressName' | 'expressNumber' | 'sentAt'>

/** Tracking data of a parcel, the latest event first. Parcels that the store's own staff delivers have no events. */
export const parcelTrace = ({ expressCode, expressName, expressNumber, sentAt }: Sent, now: number, address = '', receivedAt?: number) => {
  const town = /[^省\s]+?市/.exec(address)?.[0] ?? demoCity.name
  const events: [time: number, text: string][] = stopsTo(town).map(([hours, text]) => [sentAt + hours * hour, text])
  const past = events.filter(([time]) => time <= Math.min(now, receivedAt ?? now))
  if (receivedAt) past.push([receivedAt, `【${town}】快件已签收，签收人：本人`])
  return {
    type: expressCode ? 0 : 1,
    expressName,
    expressNumber,
    routeList: expressCode ? past.map(([time, text]) => ({ acceptTime: timeText(time), acceptStation: text, remark: text })).reverse() : [],
  }
}

/** Tracking data of a parcel. It must belong to one of `orders`. */
export const orderTrace = (orders: Order[], deliverId: string | undefined, now: number) => {
  const order = orders.find(({ parcels }) => parcels.some((parcel) => parcel.deliverId === Number(deliverId)))
  const parcel = order?.parcels.find((row) => row.deliverId === Number(deliverId)) ?? refuse('暂无物流信息')
  return parcelTrace(parcel, now, order && areaInfo(order), order?.doneAt)
}
