import type { OrderProduct, OrderState } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import type { MemberAddress } from '@/api/member'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

/**
 * 100 a refund, 101 a return is applied for; 103 the store has refused; 201 it awaits the goods, 102 they are on their way;
 * 200, 203 the platform looks at it; 300 refunded; 202 closed.
 */
export type AfterSaleState = 100 | 101 | 102 | 103 | 200 | 201 | 202 | 203 | 300

/** An application to give something back, as a row of the buyer's list. */
export interface AfterSaleRow {
  afsSn: string
  orderState?: OrderState
  state?: AfterSaleState
  /** The mall's wording of it. */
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
  /** 1 return and refund, 2 exchange, 3 refund only. */
  afsType?: number
  /** When the step that is due goes on by itself. */
  deadline?: string
  completeTime?: string
  storeRemark?: string
  platformAudit?: string
  platformRemark?: string
  /** Where the goods go. */
  storeContactName?: string
  storeTelphone?: string
  storeAreaInfo?: string
  storeAddress?: string
  /** 1: the buyer sends the goods himself, else a courier fetches them. */
  expressType?: number
  /** 1: the way back needs nothing of the buyer. */
  used?: number
  /** What the buyer shows the courier; without it none has time. */
  expressCode?: string
  expressStrDate?: string
  expressSDate?: string
  expressEDate?: string
  /** Where the courier fetches them. */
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

/** A line of an order that something can be given back for. */
export interface RefundableProduct extends OrderProduct {
  orderSn: string
  moneyAmount?: Money
  /** 1: no courier fetches it. */
  usedByf?: number
  memberAddress?: MemberAddress
}

/** What can be given back at most. */
export interface ReturnMoneyInfo { maxReturnMoney: number, number: number, containsFee?: boolean, returnExpressFee?: Money }

export interface AfterSaleApplyBody {
  orderSn?: string
  /** 3 refund only, "1" return and refund. */
  afsType: 3 | '1'
  /** "1" the buyer sends the goods, "0" a courier fetches them. */
  expressType?: '' | '0' | '1'
  expressStartTime?: string
  expressEndTime?: string
  returnAddressId?: Id
  applyReasonContent?: string
  afsDescription: string
  /** Paths, joined by commas. */
  applyImage: string
  productList: { orderProductId: Id, afsNum: number }[]
  /** 1 received. */
  goodsState?: 0 | 1
  addressId?: Id
  finalReturnAmount?: Money
}

export const applyInfo = (data: { orderSn?: string, orderProductId?: Id }) =>
  ask<{ orderProduct?: OrderProduct, order?: { orderState?: OrderState } }>({ url: 'v3/business/front/after/sale/apply/applyInfo', data })

/** The first row is the line that is asked for. */
export const refundableProduct = (orderProductId: Id | undefined) =>
  ask<RefundableProduct[]>({ url: 'v3/business/front/after/sale/apply/getOrderProductDetail', data: { orderProductId } })

/** All lines of the order; the one that is named comes before those of its after-sale code. */
export const refundableProducts = (data: { orderSn?: string, orderProductId?: Id }) =>
  ask<RefundableProduct[]>({ url: 'v3/business/front/after/sale/apply/getOrderProductList', data })

export const countReturnMoney = (orderSn: string, pieces: { orderProductId: Id, num: number }[]) =>
  ask<ReturnMoneyInfo>({
    url: 'v3/business/front/after/sale/apply/countReturnMoney',
    data: { orderSn, orderProductInfos: pieces.map(({ orderProductId, num }) => `${orderProductId}-${num}`).join() },
  })

/** Gives the number of each line's application. Sent twice it might give the money back twice. */
export const submitAfterSale = (data: AfterSaleApplyBody) =>
  act<string[] | undefined>({ url: 'v3/business/front/after/sale/apply/submit', header: { 'content-type': 'application/json' }, data })

export const cancelRefundApply = (data: { afsSn: string, cancelReason: string }) =>
  act({ url: 'v3/business/front/after/sale/apply/cancelRefundApply', data })

/** An exchange has a road of its own. */
export const afterSaleDetail = (afsSn: string | undefined, isExchange = false) =>
  ask<AfterSale>({ url: isExchange ? 'v1/front/member/afterSale/replacementDetail' : 'v3/business/front/after/sale/detail', data: { afsSn } })

export const afterSaleList = (data: PageQuery) => ask<Paged<AfterSaleRow>>({ url: 'v3/business/front/after/sale/list', data })

/** Tells which parcel the goods come back in. */
export const deliverGoods = (data: { afsSn?: string, expressId: Id, logisticsNumber: string, expressFee: Money }) =>
  act({ url: 'v3/business/front/after/sale/deliverGoods', data })
