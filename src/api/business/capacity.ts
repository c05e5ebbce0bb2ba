import type { Id } from '@/api/goods'
import { ask } from '@/utils/request'
import type { RangeType } from '../codes/business'

export interface CapacityArea {
  sort?: number
  districtName?: string
  name?: string
  cityCode?: string
  cityName?: string
  provinceName?: string
  rangeType?: RangeType
  adcode?: string
  districtCode?: string
  polygonList?: { points: string | [number, number][] | Record<string, number>[] }[]
}

export interface CapacityCity {
  id?: Id
  cityCode?: string
  cityName?: string
  name?: string
  provinceName?: string
  sort?: number
  /** 0: the city has no same-city delivery. */
  state?: number
  areaList?: CapacityArea[]
  districtList?: CapacityArea[]
  children?: CapacityArea[]
}

export const capacityRanges = () =>
  ask<CapacityCity[] | { list?: CapacityCity[], cityList?: CapacityCity[], capacityCityList?: CapacityCity[] }>({
    mayBeEmpty: true, url: 'v3/business/front/operation/capacityCity/rangeList',
  })

export const matchCapacity = (data: { latitude: number | string, longitude: number | string, districtCode?: string, adcode?: string }) =>
  ask<unknown>({ mayBeEmpty: true, url: 'v3/business/front/operation/capacityCity/match', data })
