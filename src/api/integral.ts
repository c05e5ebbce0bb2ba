import type { ExceptionGoods, OrderProblem, OrderState, OrderStep, PayInfo, PayLaunchData, PayMethod, ReserveField } from '@/api/business'
import type { GoodsKind, GoodsSpec, GoodsState, Id, Money } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** Goods of the points mall, as shown on cards. Lists use one of the first three fields for the product's id. */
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
  /** Price of one piece in points and yuan; either may be 0. */
  integralPrice?: number | string
  cashPrice?: Money
  actualSales?: Id
  /** May be missing in lists. */
  state?: GoodsState
}

export interface PointsLabel { labelId: Id, labelName: string, image?: string }

/** A top label of the points mall. Only the requested label comes with its content. */
export interface PointsTopLabel extends PointsLabel {
  children?: PointsLabel[]
  goodsList?: PointsGoodsCard[]
  /** The label's banners, as JSON text. */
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
  state: GoodsState
  specs?: GoodsSpec[]
  defaultProduct: PointsProduct
  shareLink?: string
  shareImage?: string
  miniProgramPath?: string
}

export const pointsGoodsDetail = (integralProductId: Id) =>
  ask<PointsGoodsDetail>({ url: 'v3/integral/front/integral/mall/details', data: { integralProductId } })

/** `specValueIds` contains one id per spec, joined by ",". */
export const pointsProductInfo = (data: { integralGoodsId: Id, specValueIds?: string }) =>
  ask<Pick<PointsGoodsDetail, 'defaultProduct' | 'specs' | 'integralGoodsId'>>({ url: 'v3/integral/front/integral/mall/productInfo', data })

/** Checks the prices shown to the buyer. State `OrderException`: something has changed. */
export const checkPointsOrder = (data: { productId: Id, number: Id, cashPrice: Money, integralPrice: number | string }) =>
  ask<{ state: OrderProblem, stateValue: string, productList?: ExceptionGoods[] }>({ url: 'v3/integral/front/integral/orderOperate/check', method: 'POST', data })

export interface PointsOrderConfirm {
  product: { productId: Id, goodsName: string, goodsImage: string, specValues?: string, buyNum: number, integralPrice: number | string, cashPrice: Money }
  /** The order's price: a part in points, as chosen by the buyer, and the rest in yuan. */
  integralAmount: number
  cashAmount: Money
  /** Amounts of points that the buyer can use; the last one is the default. */
  integralList?: number[]
  memberIntegral: number
  isVirtualGoods: GoodsKind
  reserveNameList?: ReserveField[]
  isVatInvoice?: number
}

/** By default, the server chooses the amount of points. */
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

/** Sending the request twice would place two orders. */
export const submitPointsOrder = (data: PointsOrderBody) => act<{ paySn: string }>({
  url: 'v3/integral/front/integral/orderOperate/submit', data, header: { 'Content-Type': 'application/json' },
})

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
  orderState: OrderState
  orderStateValue: string
  stateTipColor?: string
  integral: Id
  cashAmount: Money
  paySn: string
  isVirtualGoods: GoodsKind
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
  orderLogList?: { orderStateLog: OrderStep, logTime: string }[]
  servicePhone?: string
}

export interface PointsOrderFilter { state?: '', orderState?: OrderState }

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
  /** 1: delivered without a carrier. The next two fields are then a person's name and phone number. */
  type?: number
  expressName?: string
  expressNumber?: string
  /** The newest last. */
  routeList?: { acceptTime: string, acceptStation?: string, remark?: string }[]
}

export const pointsOrderTrace = (orderSn: string) =>
  ask<PointsOrderTrace>({ nothing: {}, url: 'v3/integral/front/integral/order/getTrace', data: { orderSn } })
