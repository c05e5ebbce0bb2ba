import type { GoodsRow, Id } from '@/api/goods'
import { ask, askList } from '@/utils/request'

/** Where a same-city order is. Coordinates may be texts; 0 is none. */
export interface RiderTrack {
  riderLongitude?: Id
  riderLatitude?: Id
  storeLongitude?: Id
  storeLatitude?: Id
  /** The receiver's. */
  longitude?: Id
  latitude?: Id
  /** 10 awaited, 20 on the way to the store, 30 there, 40 on the way to the buyer, 50 delivered. */
  riderState?: Id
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

/** What a carrier tells of a parcel. */
export interface LogisticsTrace {
  /** 1: the store's own staff brings it; the two fields below are then a name and a phone. */
  type?: Id
  expressName?: string
  expressNumber?: string
  /** The latest first. */
  routeList?: { acceptTime: string, acceptStation?: string, remark?: string }[]
  /** Why there is nothing to tell. */
  reason?: string
}
export const orderTrace = (deliverId: Id) => ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/front/logistics/order/getTrace', data: { deliverId } })
/** Of goods on their way back to the store. */
export const afterSaleTrace = (afsSn: string) => ask<LogisticsTrace>({ nothing: {}, url: 'v3/business/front/logistics/afs/getTrace', data: { afsSn } })

/** Goods in a parcel, or still to come, and how many of them. */
export type PackedGoods = GoodsRow & { deliverNum?: number }
export const unsentProducts = (orderSn: string) => askList<PackedGoods>({ url: 'v3/business/front/orderInfo/orderProductList', data: { orderSn } })
