import type { GoodsRow, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { StoreCoupon } from '@/api/promotion'
import { ask, askList } from '@/utils/request'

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
  goodsMinDeliveryPrice?: Money
  basicDeliveryFee?: Money
  selfAmountLimit?: number | string
  couponVOList?: StoreCoupon[]
  goodsListVOList?: GoodsRow[]
}

export const storeList = (data: PageQuery & { keyword?: string, categoryId?: string }) =>
  ask<Paged<StoreRow>>({ url: 'v3/seller/front/store/list', data })

/** Same-city stores near a place; `sort` is told where it is chosen. */
export const shopList = (data: PageQuery & Record<string, unknown>) =>
  ask<Paged<NearbyStore>>({ url: 'v3/seller/front/store/shopList', data })

export interface TimeSlot { startTime: string, endTime?: string, remark?: string }

/** A day that can be booked: `day` is month and day, as "05-01". */
export interface SlotDay { year: Id, day: string, remark?: string, timeList?: TimeSlot[] }

/** When a store is open: `weeks` names weekdays. */
export interface BusinessTime { weeks?: string, timeList?: TimeSlot[] }

/** Codes of `businessTimeType`: 1 all day, 2 the same every day, 3 by weekday. */
export interface BusinessHours {
  businessTimeType?: number
  businessTimeTypeValue?: string
  businessTimeInfo?: BusinessTime[]
}

/** The store's live room: `liveState` 1 is announced, 2 is live now. Without an id it has a page of its own. */
export interface LiveEntrance { liveId?: Id, liveState: number, liveStateValue?: string, jumpUrl?: string }

export interface StoreDetail extends BusinessHours {
  storeId: Id
  storeName: string
  storeLogoUrl?: string
  storeBackdropUrl?: string
  /** 2 is a same-city store. */
  shopType: number
  /** 1 is the mall's own. */
  isOwnShop?: number
  /** "true" when the member follows it. */
  isFollow?: string
  followNumber?: number
  comprehensiveScore?: Id
  descriptionScore?: Id
  serviceScore?: Id
  deliverScore?: Id
  orderFinishedCount?: number
  storeNotice?: string
  companyName?: string
  /** Joined by ",", as the licences are. */
  mainBusiness?: string
  businessLicenseImage?: string
  storeEnvironmentImageUrl?: string[]
  createTime?: string
  /** 1 is trading. */
  businessState?: number
  /** A PNG in Base64. */
  storeQRCode?: string
  shareLink?: string
  areaInfo?: string
  address?: string
  latitude?: Id
  longitude?: Id
  /** 1 shows where it is. */
  locationInfoDisplayIsEnable?: number
  /** In metres, when the call has told a place. */
  distance?: number
  servicePhone?: string
  /** Codes joined by ",": 2 pickup, 3 same-city delivery. */
  deliveryMethod?: string
  /** Times of delivery, and of pickup. */
  dayList?: SlotDay[]
  selfDayList?: SlotDay[]
  /** Forms of the two lists: 1 whole days, 2 points of time, else spans. */
  deliveryTimePeriodType?: number
  timePeriodType?: number
  /** 1: who comes to the store says when. */
  isNeedChooseTime?: number
  /** The least amounts for a delivery, and for a pickup. */
  goodsMinDeliveryPrice?: Money
  selfAmountLimit?: Id
  basicDeliveryFee?: Money
  close?: boolean
  /** Set while a closed store still takes orders. */
  deliveryTime?: string
  /** What it takes off from an amount on. */
  fullList?: string[]
  liveEntrance?: LiveEntrance
}

/** With the buyer's place the answer tells how far it is. */
export const storeDetail = (storeId: Id, place: { latitude?: Id, longitude?: Id } = {}) =>
  ask<StoreDetail>({ url: 'v3/seller/front/store/detail', data: { storeId, ...place } })

/** A shelf of a store, perhaps divided. */
export interface StoreLabel { innerLabelId: Id, innerLabelName: string, children?: StoreLabel[] }

export const storeCategory = (storeId: Id) =>
  askList<StoreLabel>({ url: 'v3/seller/front/store/storeCategory', data: { storeId } })
