import { placeAt } from './stores'

/** A place where buyers pick up a store's orders. */
export interface PickupPoint {
  pointId: number
  storeId: number
  pointName: string
  contactPhone: string
  addressAll: string
  detailAddress: string
  latitude?: number
  longitude?: number
  hours: { weeks: number[], from: string, to: string }[]
  isClosed?: boolean
}

const everyDay = [1, 2, 3, 4, 5, 6, 7]

export const pickupPoints: PickupPoint[] = [
  { pointId: 1, storeId: 1001, pointName: '武林广场自提点', contactPhone: '0571-88001001', addressAll: '浙江省杭州市拱墅区#@#武林广场', detailAddress: '地铁站 C 口 12 号铺', ...placeAt(260, 140), hours: [{ weeks: everyDay, from: '09:00', to: '21:00' }] },
  // Without a position on the map.
  { pointId: 2, storeId: 1001, pointName: '文三路便利自提柜', contactPhone: '', addressAll: '浙江省杭州市西湖区#@#文三路 398 号', detailAddress: '东门保安亭旁', hours: [] },
  { pointId: 3, storeId: 1001, pointName: '滨江自提点（停用）', contactPhone: '0571-88001003', addressAll: '浙江省杭州市滨江区#@#江南大道 588 号', detailAddress: '', ...placeAt(3100, -6800), hours: [], isClosed: true },
]
