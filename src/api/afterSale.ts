import type { OrderProduct, OrderState } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { AfsType, AfterSaleState, ExpressType } from './codes/afterSale'

export * from './codes/afterSale'

/** A row of the buyer's after-sale list. */
export interface AfterSaleRow {
  afsSn: string
  orderState?: OrderState
  state?: AfterSaleState
  /** Display text of `state`. */
  stateValue?: string
  storeId?: Id
  storeName?: string
  productImage: string
  goodsName: string
  specValues?: string
  returnNum?: number
  returnMoneyAmount?: Money
  returnMoneyStateValue?: string
}

export interface AfterSale extends AfterSaleRow {
  orderSn: string
  orderProductId: Id
  productId: Id
  productPrice?: Money
  productShowPrice?: Money
  afsType?: AfsType
  /** Time by which the next step must be done. Empty: no time limit. */
  deadline?: string
  completeTime?: string
  storeRemark?: string
  platformAudit?: string
  platformRemark?: string
  /** The store's return address. */
  storeContactName?: string
  storeTelphone?: string
  storeAreaInfo?: string
  storeAddress?: string
  expressType?: ExpressType
  /** 1 hides the section about sending the goods back. */
  used?: number
  /** Code that the buyer shows to the courier who collects the goods. Empty while no courier is available. */
  expressCode?: string
  expressStrDate?: string
  expressSDate?: string
  expressEDate?: string
  /** Address where the courier collects the goods. */
  returnAdddress?: Partial<MemberAddress>
  buyerExpressName?: string
  buyerExpressNumber?: string
  expressFee?: Money
  isCanReapply?: boolean
  applyReasonContent?: string
  afsDescription?: string
  applyImageList?: string[]
  applyTime?: string
  /** The oldest first. */
  returnLogList?: { state: AfterSaleState, content: string, createTime: string }[]
}

/** An order line that can be refunded or returned. */
export interface RefundableProduct extends OrderProduct {
  orderSn: string
  moneyAmount?: Money
  /** 1: courier pickup isn't available. */
  usedByf?: number
  memberAddress?: MemberAddress
}

/** Maximum refund for `number` pieces. `containsFee`: the refund includes the freight, `returnExpressFee`. */
export interface ReturnMoneyInfo { maxReturnMoney: number, number: number, containsFee?: boolean, returnExpressFee?: Money }

export interface AfterSaleApplyBody {
  orderSn?: string
  /** "1": return and refund. */
  afsType: typeof AfsType.RefundOnly | '1'
  /** Empty if the buyer hasn't chosen. */
  expressType?: '' | `${ExpressType}`
  expressStartTime?: string
  expressEndTime?: string
  returnAddressId?: Id
  applyReasonContent?: string
  afsDescription: string
  /** Paths of the uploaded pictures, joined by commas. */
  applyImage: string
  productList: { orderProductId: Id, afsNum: number }[]
  /** 1: the buyer has received the goods. */
  goodsState?: 0 | 1
  addressId?: Id
  finalReturnAmount?: Money
}

export const applyInfo = (data: { orderSn?: string, orderProductId?: Id }) =>
  ask<{ orderProduct?: OrderProduct, order?: { orderState?: OrderState } }>({ url: 'v3/business/front/after/sale/apply/applyInfo', data })

/** The first row is the requested order line. */
export const refundableProduct = (orderProductId: Id | undefined) =>
  ask<RefundableProduct[]>({ url: 'v3/business/front/after/sale/apply/getOrderProductDetail', data: { orderProductId } })

/** All lines of the order, grouped by `afsButton`. The requested line is the first of its group. */
export const refundableProducts = (data: { orderSn?: string, orderProductId?: Id }) =>
  ask<RefundableProduct[]>({ url: 'v3/business/front/after/sale/apply/getOrderProductList', data })

export const countReturnMoney = (orderSn: string, pieces: { orderProductId: Id, num: number }[]) =>
  ask<ReturnMoneyInfo>({
    url: 'v3/business/front/after/sale/apply/countReturnMoney',
    data: { orderSn, orderProductInfos: pieces.map(({ orderProductId, num }) => `${orderProductId}-${num}`).join() },
  })

/** Returns an after-sale number for each line. Sending the request twice could refund twice. */
export const submitAfterSale = (data: AfterSaleApplyBody) =>
  act<string[] | undefined>({ url: 'v3/business/front/after/sale/apply/submit', header: { 'content-type': 'application/json' }, data })

export const cancelRefundApply = (data: { afsSn: string, cancelReason: string }) =>
  act({ url: 'v3/business/front/after/sale/apply/cancelRefundApply', data })

export const afterSaleDetail = (afsSn: string | undefined, isExchange = false) =>
  ask<AfterSale>({ url: isExchange ? 'v1/front/member/afterSale/replacementDetail' : 'v3/business/front/after/sale/detail', data: { afsSn } })

export const afterSaleList = (data: PageQuery) => ask<Paged<AfterSaleRow>>({ url: 'v3/business/front/after/sale/list', data })

/** Saves the tracking number of the return parcel. */
export const deliverGoods = (data: { afsSn?: string, expressId: Id, logisticsNumber: string, expressFee: Money }) =>
  act({ url: 'v3/business/front/after/sale/deliverGoods', data })
