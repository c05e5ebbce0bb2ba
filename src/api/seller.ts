import type { GoodsRow, Id } from '@/api/goods'
import type { StoreCoupon } from '@/api/promotion'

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
