import type { GoodsRow, Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { StoreCoupon } from '@/api/promotion'
import { request } from '@/utils/request'

/** An ordinary store, as its card shows it. */
export interface StoreRow {
  storeId: Id
  storeName: string
  storeLogoUrl: string
  /** 1 is the mall's own. */
  isOwnShop: number
  /** 2 is a same-city store. */
  shopType?: number
  followNumber: number
  orderFinishedCount: number
  goodsListVOList: GoodsRow[]
}

/** A same-city store near the buyer. */
export interface NearbyStore {
  storeId: Id
  storeName: string
  storeLogo: string
  serviceScore?: number | string
  storeSalesVolume?: number
  monthSales?: number
  /** Codes joined by ",": 2 pickup, 3 same-city delivery. */
  deliveryMethod?: string
  /** In metres. */
  distance?: number
  goodsMinDeliveryPrice?: number | string
  basicDeliveryFee?: number | string
  selfAmountLimit?: number | string
  couponVOList?: StoreCoupon[]
  goodsListVOList?: GoodsRow[]
}

export const storeList = (data: PageQuery & { keyword: string, categoryId: string }) =>
  request<Paged<StoreRow>>({ url: 'v3/seller/front/store/list', data })

/** Same-city stores near a place; `sort` is told where it is chosen. */
export const shopList = (data: PageQuery & Record<string, unknown>) =>
  request<Paged<NearbyStore>>({ url: 'v3/seller/front/store/shopList', data })
