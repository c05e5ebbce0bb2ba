import type { GoodsRow, Id } from '@/api/goods'
import { ask, askList } from '@/utils/request'
import type { RiderState } from './codes/business'

/** Positions for tracking a same-city order. Coordinates may be text; 0 means unknown. */
export interface RiderTrack {
  riderLongitude?: Id
  riderLatitude?: Id
  storeLongitude?: Id
  storeLatitude?: Id
  /** The buyer's position. */
  longitude?: Id
  latitude?: Id
  riderState?: RiderState
  riderStateValue?: string
  /** In metres. */
  distance?: Id
  /** In minutes. */
  estimatedArrivalTime?: Id
  estimatedArrivalClockTime?: string
  riderName?: string
  riderAvatar?: string
  riderPhone?: Id
  logisticName?: string
  storeLogo?: string
  memberAvatar?: string
}
export const mapTrack = (orderSn: string) => ask<RiderTrack>({ nothing: {}, url: 'v3/business/front/orderInfo/mapTrack', data: { orderSn } })

export interface LogisticsTrace {
  /** 1: delivered by the store's own staff. The next two fields are then a name and a phone number. */
  type?: number
  expressName?: string
  expressNumber?: string
  /** The latest first. */
  routeList?: { acceptTime: string, acceptStation?: string, remark?: string }[]
  /** Reason why there is no tracking data. */
  reason?: string
}
export const orderTrace = (deliverId: Id) => ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/front/logistics/order/getTrace', data: { deliverId } })
/** Tracks goods on their way back to the store. */
export const afterSaleTrace = (afsSn: string) => ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/front/logistics/afs/getTrace', data: { afsSn } })

/** Goods in a parcel or still to be shipped; `deliverNum` is their quantity. */
export type PackedGoods = GoodsRow & { deliverNum?: number }
export const unsentProducts = (orderSn: string) => askList<PackedGoods>({ url: 'v3/business/front/orderInfo/orderProductList', data: { orderSn } })
