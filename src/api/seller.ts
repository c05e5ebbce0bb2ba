import type { GoodsRow, Id, Money, ShopType } from '@/api/goods'
import type { LiveState } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import type { StoreCoupon } from '@/api/promotion'
import { ask, askList } from '@/utils/request'
import type { BusinessTimeType, TimePeriodType } from './codes/seller'

export * from './codes/seller'

/** An ordinary store, as shown in a list of stores. */
export interface StoreRow {
  storeId: Id
  storeName: string
  storeLogoUrl: string
  /** 1: the mall itself runs the store. */
  isOwnShop: number
  shopType?: ShopType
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
  /** `DeliverMethod` codes, joined by ",". */
  deliveryMethod?: string
  /** In metres. */
  distance?: number
  goodsMinDeliveryPrice?: Money
  basicDeliveryFee?: Money
  selfAmountLimit?: number | string
  couponVOList?: StoreCoupon[]
  goodsListVOList?: GoodsRow[]
}

export const storeList = (data: PageQuery & { keyword?: string, categoryId?: string }) =>
  ask<Paged<StoreRow>>({ url: 'v3/seller/front/store/list', data })

/** Same-city stores near a location, sorted by a code of `StoreSort`. */
export const shopList = (data: PageQuery & Record<string, unknown>) =>
  ask<Paged<NearbyStore>>({ url: 'v3/seller/front/store/shopList', data })

export interface TimeSlot { startTime: string, endTime?: string, remark?: string }

/** A day that can be booked: `day` is month and day, as "05-01". */
export interface SlotDay { year: Id, day: string, remark?: string, timeList?: TimeSlot[] }

/** Opening hours; `weeks` contains the weekdays. */
export interface BusinessTime { weeks?: string, timeList?: TimeSlot[] }

export interface BusinessHours {
  businessTimeType?: BusinessTimeType
  businessTimeTypeValue?: string
  businessTimeInfo?: BusinessTime[]
}

/** The store's live room, announced or live. Without `liveId`, `jumpUrl` is the page to open. */
export interface LiveEntrance { liveId?: Id, liveState: LiveState, liveStateValue?: string, jumpUrl?: string }

export interface StoreDetail extends BusinessHours {
  storeId: Id
  storeName: string
  storeLogoUrl?: string
  storeBackdropUrl?: string
  shopType: ShopType
  /** 1: the mall itself runs the store. */
  isOwnShop?: number
  /** "true": the member follows the store. */
  isFollow?: string
  followNumber?: number
  comprehensiveScore?: Id
  descriptionScore?: Id
  serviceScore?: Id
  deliverScore?: Id
  orderFinishedCount?: number
  storeNotice?: string
  companyName?: string
  /** Several entries, joined by ",". `businessLicenseImage` has the same format. */
  mainBusiness?: string
  businessLicenseImage?: string
  storeEnvironmentImageUrl?: string[]
  createTime?: string
  /** 1: in business. */
  businessState?: number
  /** A PNG in Base64. */
  storeQRCode?: string
  shareLink?: string
  areaInfo?: string
  address?: string
  latitude?: Id
  longitude?: Id
  /** 1: the store's address is shown. */
  locationInfoDisplayIsEnable?: number
  /** In metres; set only if the request contains a location. */
  distance?: number
  servicePhone?: string
  /** `DeliverMethod` codes, joined by ",". */
  deliveryMethod?: string
  /** Bookable times for delivery, and for pickup. */
  dayList?: SlotDay[]
  selfDayList?: SlotDay[]
  /** Formats of the times in `dayList` and `selfDayList`. */
  deliveryTimePeriodType?: TimePeriodType
  timePeriodType?: TimePeriodType
  /** 1: the buyer has to choose a pickup time. */
  isNeedChooseTime?: number
  /** Minimum amounts for delivery, and for pickup. */
  goodsMinDeliveryPrice?: Money
  selfAmountLimit?: Id
  basicDeliveryFee?: Money
  close?: boolean
  /** Set if the store takes orders even while it is closed. The text is shown in place of missing opening hours. */
  deliveryTime?: string
  /** Descriptions of the store's full-reduction offers: money off above a minimum amount. */
  fullList?: string[]
  liveEntrance?: LiveEntrance
}

/** With a location, the response contains the distance to the store. */
export const storeDetail = (storeId: Id, place: { latitude?: Id, longitude?: Id } = {}) =>
  ask<StoreDetail>({ url: 'v3/seller/front/store/detail', data: { storeId, ...place } })

/** A store's own goods category, sometimes with sub-categories. */
export interface StoreLabel { innerLabelId: Id, innerLabelName: string, children?: StoreLabel[] }

export const storeCategory = (storeId: Id) =>
  askList<StoreLabel>({ url: 'v3/seller/front/store/storeCategory', data: { storeId } })
