import type { ExceptionGoods, PayInfo, PayLaunchData, PayMethod, ReserveField } from '@/api/business'
import type { GoodsSpec, Id, Money } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** A goods of the points mall, as its cards show it. Lists name its product in one of three ways. */
export interface PointsGoodsCard {
  productId?: Id
  defaultProductId?: Id
  integralProductId?: Id
  integralGoodsId?: Id
  goodsName: string
  goodsBrief?: string
  mainImage?: string
  goodsImage?: string
  marketPrice?: Money
  /** Points and yuan for a piece; either may be 0. */
  integralPrice?: number | string
  cashPrice?: Money
  actualSales?: Id
  /** Anything but 3 is off the shelf; lists may leave it out. */
  state?: number
}

export interface PointsLabel { labelId: Id, labelName: string, image?: string }

/** A label above the points mall's home; the list tells what is in it for the asked one alone. */
export interface PointsTopLabel extends PointsLabel {
  children?: PointsLabel[]
  goodsList?: PointsGoodsCard[]
  /** JSON text: its banners. */
  data?: string
}

export const pointsLabels = (labelId?: Id) => ask<{ list: PointsTopLabel[] }>({ url: 'v3/integral/front/integral/mall/list', data: { labelId }, nothing: { list: [] } })

export const pointsSubLabels = (labelId: Id) => ask<{ list: PointsLabel[] }>({ url: 'v3/integral/front/integral/mall/labelList', data: { labelId } })

export const pointsGoodsList = (data: PageQuery & { keyword?: string, labelId?: Id }) =>
  ask<Paged<PointsGoodsCard>>({ url: 'v3/integral/front/integral/mall/goodsList', data })

export const pointsRecommendList = (data: PageQuery) =>
  ask<Paged<PointsGoodsCard>>({ url: 'v3/integral/front/integral/mall/recommendList', data })

export interface PointsProduct {
  integralProductId: Id
  integralPrice: number | string
  cashPrice: Money
  marketPrice?: Money
  productStock: number
  /** Empty for goods without specs. */
  specValues?: string
  goodsPics?: string[]
}

export interface PointsGoodsDetail {
  integralGoodsId: Id
  goodsName: string
  goodsBrief?: string
  /** Rich text with escaped markup. */
  goodsDetails?: string
  goodsVideo?: string
  sales?: Id
  /** 3 is on sale. */
  state: number
  specs?: GoodsSpec[]
  defaultProduct: PointsProduct
  shareLink?: string
  shareImage?: string
  miniProgramPath?: string
}

export const pointsGoodsDetail = (integralProductId: Id) =>
  ask<PointsGoodsDetail>({ url: 'v3/integral/front/integral/mall/details', data: { integralProductId } })

/** `specValueIds` is joined by ",", one a spec. */
export const pointsProductInfo = (data: { integralGoodsId: Id, specValueIds?: string }) =>
  ask<Pick<PointsGoodsDetail, 'defaultProduct' | 'specs' | 'integralGoodsId'>>({ url: 'v3/integral/front/integral/mall/productInfo', data })

/** What the buyer has been shown; at state 267 something of it has changed. */
export const checkPointsOrder = (data: { productId: Id, number: Id, cashPrice: Money, integralPrice: number | string }) =>
  ask<{ state: number, stateValue: string, productList?: ExceptionGoods[] }>({ url: 'v3/integral/front/integral/orderOperate/check', method: 'POST', data })

export interface PointsOrderConfirm {
  product: { productId: Id, goodsName: string, goodsImage: string, specValues?: string, buyNum: number, integralPrice: number | string, cashPrice: Money }
  /** What the order costs with the chosen points. */
  integralAmount: number
  cashAmount: Money
  /** Amounts of points that can be used; the last one is the mall's own choice. */
  integralList?: number[]
  memberIntegral: number
  /** 1 is sent to an address, 2 is virtual. */
  isVirtualGoods: number
  reserveNameList?: ReserveField[]
  isVatInvoice?: number
}

/** Without `useIntegral` the mall takes its own choice of points. */
export const confirmPointsOrder = (data: { productId: number, number: number, useIntegral?: number }) =>
  ask<PointsOrderConfirm>({ mayBeEmpty: false, url: 'v3/integral/front/integral/orderOperate/confirm', method: 'POST', data })

export interface PointsOrderBody {
  addressId?: MemberAddress['addressId']
  /** 3 Android, 4 iOS. */
  orderFrom?: number
  productId: number
  number: string
  remark: string
  invoiceId: Id
  integral: number
  reserveInfoList?: Pick<ReserveField, 'reserveName' | 'reserveValue' | 'reserveNameId'>[]
}

/** Sent twice it orders twice. */
export const submitPointsOrder = (data: PointsOrderBody) => act<{ paySn: string }>({
  url: 'v3/integral/front/integral/orderOperate/submit', data, header: { 'Content-Type': 'application/json' },
})

/** At state 267 nothing is left to pay. */
export const readPointsPayInfo = (data: { paySn: string, payFrom: 1 | 2 }) =>
  ask<PayInfo & { orderAmount?: Money }>({ url: 'v3/integral/front/integral/orderPay/payInfo', data })

export const payPointsOrder = (data: { payType: string, payMethod: PayMethod, paySn: string, payPwd?: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/integral/front/integral/orderPay/doPay', data })

export interface PointsOrderProduct {
  productId: Id
  goodsId: Id
  productImage: string
  goodsName: string
  specValues?: string
  productNum: number
  integral: Id
  integralPrice: number | string
  cashAmount: Money
}

export interface PointsOrder {
  orderSn: string
  /** 0 cancelled, 10 to pay, 20 to ship, 30 to receive, 40 done. */
  orderState: number
  orderStateValue: string
  stateTipColor?: string
  integral: Id
  cashAmount: Money
  paySn: string
  /** 1 is sent to an address, 2 is virtual. */
  isVirtualGoods: number
  orderProductList: PointsOrderProduct[]
}

export interface PointsOrderDetail extends PointsOrder {
  createTime: string
  autoReceiveTime?: string
  cancelReasonContent?: string
  cancelRemark?: string
  /** The newest first. */
  routeList?: { acceptStation?: string, remark: string, acceptTime: string }[]
  receiverName?: string
  receiverMobile?: string
  receiverAddress?: string
  orderReserveList?: { reserveName: string, reserveValue?: string }[]
  orderLogList?: { orderStateLog: number, logTime: string }[]
  servicePhone?: string
}

export interface PointsOrderFilter { state?: '', orderState?: number }

export const pointsOrderList = (data: PageQuery & PointsOrderFilter) =>
  ask<Paged<PointsOrder>>({ url: 'v3/integral/front/integral/order/list', data })

export const pointsOrderDetail = (orderSn: string) =>
  ask<PointsOrderDetail>({ mayBeEmpty: false, url: 'v3/integral/front/integral/order/detail', method: 'POST', data: { orderSn } })

export const cancelPointsOrder = (data: { orderSn: string, reasonId: Id }) =>
  act({ url: 'v3/integral/front/integral/orderOperate/cancel', data })

export const receivePointsOrder = (orderSn: string) =>
  act({ url: 'v3/integral/front/integral/orderOperate/receive', data: { orderSn } })

export const deletePointsOrder = (orderSn: string) =>
  act({ url: 'v3/integral/front/integral/orderOperate/delete', data: { orderSn } })

export interface PointsOrderTrace {
  goodsImage?: string
  /** 1: delivered without a carrier; name and number are a person's then. */
  type?: Id
  expressName?: string
  expressNumber?: string
  /** The newest last. */
  routeList?: { acceptTime: string, acceptStation?: string, remark?: string }[]
}

export const pointsOrderTrace = (orderSn: string) =>
  ask<PointsOrderTrace>({ nothing: {}, url: 'v3/integral/front/integral/order/getTrace', data: { orderSn } })
