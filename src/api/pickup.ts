import type { OrderState } from '@/api/business'
import type { GoodsKind, Id, Money, ShopType } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import type { BusinessHours } from '@/api/seller'
import { act, ask, askList, type Answer } from '@/utils/request'
import { AnswerState } from './codes/answer'

export const isPointClosed = ({ state }: Answer) => state === AnswerState.PickupPointClosed

/** A pickup point, as its staff see it. */
export interface OwnPickupPoint extends BusinessHours {
  pointId: number
  pointName: string
  pointLogo?: string
  vendorId?: Id
  contactPhone?: string
  /** 1: in operation. */
  state?: number
  addressAll?: string
  detailAddress?: string
}
export const pickupDetail = (pointId?: Id) => ask<OwnPickupPoint>({ url: 'v3/business/seller/pickup/orderInfo/pickupDetail', data: { pointId } })

/** Pickup points that are in operation. With `vendorId`, only the pickup points of this seller account, otherwise of the whole store. */
export const pickupList = (vendorId?: Id) => askList<OwnPickupPoint>({ url: 'v3/business/seller/pickup/orderInfo/pickupList', data: { vendorId } })

/** Ending of a field name in `PickupStats`, which tells the period: today, yesterday, the last 7 or 30 days. An empty ending means all time. */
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
  /** Display text of the after-sale state. */
  afsStateValue?: string
  /** Pieces not yet picked up or redeemed. */
  remainNum?: number
}

interface PickupOrder {
  orderSn: string
  orderState: OrderState
  orderStateValue?: string
  createTime?: string
  /** Time when the order was ready for pickup. */
  deliverTime?: string
  /** Time when the order was picked up. */
  finishTime?: string
  goodsNum?: number
}
export interface PickupOrderRow extends PickupOrder {
  stateTipColor?: string
  orderProductListVOList: PickupGoods[]
  moneyAmount?: Money
}
export const pickupOrders = (data: PageQuery & { pointId?: Id, state?: '', orderState?: OrderState }) =>
  ask<Paged<PickupOrderRow>>({ url: 'v3/business/seller/pickup/orderInfo/list', data })

export interface PickupCounts { waitDeliver?: number, waitCheck?: number }
export const pickupCounts = (pointId?: Id) => ask<PickupCounts>({ url: 'v3/business/seller/pickup/orderInfo/num', data: { pointId } })

export interface PickupOrderDetail extends PickupOrder {
  shopType?: ShopType
  /** Virtual goods of a same-city store are services that the buyer uses in the store. */
  isVirtualGoods?: GoodsKind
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
  /** The lines of `logContent` are separated by "，". */
  verifyLogList?: { logUserName: string, logTime: string, logContent: string }[]
}
/** Finds an order by its number, or by the pickup code that the buyer shows. */
export const pickupOrder = (data: { orderSn: string } | { pickupCode: string }) =>
  ask<PickupOrderDetail>({ url: 'v3/business/seller/pickup/orderInfo/detail', data })

/** Marks an order as ready for pickup. */
export const pickupDeliver = (orderSn: string) => act({ url: 'v3/business/seller/pickup/orderInfo/deliver', data: { orderSn } })

/** Marks an order, or `verifyNum` pieces of it, as picked up. Sending the request twice would count the pieces twice. */
export const pickupCheck = (data: { orderSn: string, verifyNum?: number }) =>
  act({ url: 'v3/business/seller/pickup/orderInfo/check', data, authRetry: false })
