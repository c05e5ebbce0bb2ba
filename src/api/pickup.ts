import type { OrderState } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { BusinessHours } from '@/api/seller'
import { act, ask, askList, type Answer } from '@/utils/request'

/** The mall answers so when the point has been closed. */
export const isPointClosed = ({ state }: Answer) => state === 271

/** A pickup point, as those who run it see it. */
export interface OwnPickupPoint extends BusinessHours {
  pointId: number
  pointName: string
  pointLogo?: string
  vendorId?: Id
  contactPhone?: string
  /** 1 is open. */
  state?: Id
  addressAll?: string
  detailAddress?: string
}
export const pickupDetail = (pointId?: Id) => ask<OwnPickupPoint>({ url: 'v3/business/seller/pickup/orderInfo/pickupDetail', data: { pointId } })

/** The open points of an account; without one those of the store. */
export const pickupList = (vendorId?: Id) => askList<OwnPickupPoint>({ url: 'v3/business/seller/pickup/orderInfo/pickupList', data: { vendorId } })

/** The end of a figure's name tells the period: today, yesterday, the last 7 or 30 days, or all time. */
export type StatPeriod = 'Today' | 'Yesterday' | '7' | '30' | ''
export type PickupStats = Partial<Record<
  'waitDeliverNum' | 'waitDeliverAmount' | 'waitCheckNum' | 'waitCheckAmount' | `${'deliverNum' | 'checkedNum' | 'checkedAmount'}${StatPeriod}`, Id
>>
export const pickupStats = (pointId?: Id) => ask<PickupStats>({ url: 'v3/business/seller/pickup/orderInfo/stats', data: { pointId } })

export interface PickupGoods {
  productImage: string
  goodsName: string
  specValues?: string
  productShowPrice?: Money
  productNum: number
  /** How far its after-sale is. */
  afsStateValue?: string
  /** Pieces still to be verified. */
  remainNum?: number
}

/** 20 to stock up, 30 to verify, 40 verified; others may come as well. */
interface PickupOrder {
  orderSn: string
  orderState: OrderState
  orderStateValue?: string
  createTime?: string
  /** When it was ready. */
  deliverTime?: string
  /** When it was fetched. */
  finishTime?: string
  goodsNum?: number
}
export interface PickupOrderRow extends PickupOrder {
  stateTipColor?: string
  orderProductListVOList: PickupGoods[]
  moneyAmount?: Money
}
export const pickupOrders = (data: PageQuery & { pointId?: Id, state?: '', orderState?: number }) =>
  ask<Paged<PickupOrderRow>>({ url: 'v3/business/seller/pickup/orderInfo/list', data })

export interface PickupCounts { waitDeliver?: number, waitCheck?: number }
export const pickupCounts = (pointId?: Id) => ask<PickupCounts>({ url: 'v3/business/seller/pickup/orderInfo/num', data: { pointId } })

export interface PickupOrderDetail extends PickupOrder {
  /** 2 belongs to a same-city store: the buyer comes to it. */
  shopType?: number
  /** 2 is a service. */
  isVirtualGoods?: number
  orderProductList: PickupGoods[]
  goodsAmount?: Money
  selfPickupPointInfo?: { pointName?: string }
  receiverName?: string
  receiverMobile?: string
  pickupTime?: string
  payTime?: string
  orderRemark?: string
  storeRemark?: string
  orderReserveList?: { reserveName: string, reserveValue?: string }[]
  /** `logContent` has its lines between "，". */
  verifyLogList?: { logUserName: string, logTime: string, logContent: string }[]
}
/** Found by its number, or by the code that its buyer shows. */
export const pickupOrder = (data: { orderSn: string } | { pickupCode: string }) =>
  ask<PickupOrderDetail>({ url: 'v3/business/seller/pickup/orderInfo/detail', data })

/** It is ready to be fetched. */
export const pickupDeliver = (orderSn: string) => act({ url: 'v3/business/seller/pickup/orderInfo/deliver', data: { orderSn } })

/** It has been fetched. Sent twice it would write off twice as many pieces. */
export const pickupCheck = (data: { orderSn: string, verifyNum?: number }) =>
  act({ url: 'v3/business/seller/pickup/orderInfo/check', data, authRetry: false })
