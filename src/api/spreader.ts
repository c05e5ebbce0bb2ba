import type { PayLaunchData } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import type { Paged, Pagination } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { ApplicationState, CommissionState, ShopListType, SpreaderCondition, SpreaderOrderType, SpreaderSort } from './codes/spreader'

export * from './codes/spreader'

/** Data of a promoter, or of a member who wants to become one. */
export interface SpreaderInfo {
  isSpreader?: boolean
  memberAvatar?: string
  memberNickName?: string
  memberName?: string
  gradeId?: Id
  gradeName?: string
  /** Members that the promoter has invited. */
  inviteNum?: number
  type?: SpreaderCondition
  buyAmount?: Money
  minAmount?: Money
  buyNum?: number
  minNum?: number
  state?: ApplicationState
  stateValue?: string
  failReason?: string
  income?: Money
  expectIncome?: Money
  spreaderOrderNum?: number
  servicePhone?: string
}

export const spreaderInfo = () => ask<SpreaderInfo>({ url: 'v3/spreader/front/spreader/getInfo' })
export const addSpreader = () => act({ url: 'v3/spreader/front/spreader/addSpreader' })

export interface SpreaderGrade {
  gradeId: Id
  gradeName: string
  imageValue?: string
  /** Number of invited members that the grade requires. */
  subSpreaderNum: number
  /** Commission in percent. */
  gradeBenefits: Id
}

/** All grades. They fit on the first page. */
export const gradeList = () => ask<Paged<SpreaderGrade>>({ url: 'v3/spreader/front/spreader/gradeList', data: { current: 1 } })

/** An order that earns the promoter a commission. */
export interface SpreaderOrderRow {
  orderSn: string
  orderStateValue: string
  memberAvatar?: string
  memberName: string
  commission: Money
  orderAmount: Money
  commissionState: CommissionState
  commissionStateValue: string
  createTime: string
  spreaderOrderType: SpreaderOrderType
}
export interface SpreaderOrders {
  spreaderOrderInfoVOList?: SpreaderOrderRow[]
  income: Money
  spreaderOrderNum: number
  inviteNewSpreaderNum: number
  /** Always missing: the response contains all orders, without pages. */
  pagination?: undefined
}
/** `timeState`: 1 today, 2 yesterday, 3 this month, 4 last month. `startTime` and `endTime` look like "2024-03-01 00:00:00". */
export type SpreaderOrderQuery = { timeState: number } | { startTime: string, endTime: string } | { commissionState?: CommissionState }

/** The orders of a period or of one state, all at once. */
export const spreaderOrders = (data: SpreaderOrderQuery) =>
  ask<SpreaderOrders>({ url: 'v3/spreader/front/spreaderOrderInfo/list', data: { ...data, current: 1 } })
export const sumCommission = () => ask<Id>({ url: 'v3/spreader/front/spreaderOrderInfo/sumCommission', mayBeEmpty: true })

/** A member who came through an invitation. */
export interface InvitedMember {
  memberName: string
  memberMobile: string
  createTime: string
  /** Commission earned through this member; missing means 0. */
  commissionSum?: Money
}
export interface SpreaderInviteRow extends InvitedMember {
  inviteNum: number
  spreaderInviteRelationVOList?: InvitedMember[]
}
export const inviteList = (current: number) =>
  ask<Paged<SpreaderInviteRow>>({ url: 'v3/spreader/front/spreaderInvite/list', data: { current } })

export interface GiftBagPayInfo { paySn: string, needPay: Money, balanceAvailable: Money }

/** Starts a payment for the gift pack; each request creates a new payment. */
export const buyGiftBag = () => act<GiftBagPayInfo>({ url: 'v3/spreader/front/spreader/pay/buyGiftBag' })
export const payGiftBag = (data: { payMethod: string, payType: string, paySn: string, payPwd: string }) =>
  act<PayLaunchData | undefined>({ url: 'v3/spreader/front/spreader/pay/doPay', data })

/** Goods that earn promoters a commission. */
export interface SpreaderGoods {
  productId: Id
  defaultProductId?: Id
  goodsId: Id
  goodsName: string
  goodsBrief?: string
  goodsImage?: string
  productImage?: string
  shareImage?: string
  productPrice: Money
  /** Commission for each piece. */
  commission: Money
  /** In the promoter's own shop already. */
  isJoinStore?: boolean | number
  /** Commission earned with these goods so far. */
  commissionSum?: Money
  /** The promoter's own link; missing until it is requested. */
  shareLink?: string
}
export interface SpreaderLabel { labelId: Id, labelName: string }

/** The labels for goods that promoters can share. With `labelId`, the response also contains a page of the goods with this label. */
export const spreaderGoods = (data: { labelId?: Id, current?: number, pageSize: number }) =>
  ask<{ labelList?: SpreaderLabel[], goodsList?: SpreaderGoods[], pagination: Pagination }>({ url: 'v3/spreader/front/spreaderGoods/list', data })

export interface SpreaderSearch {
  sort: SpreaderSort
  labelId?: Id
  goodsName?: string
}
export const searchSpreaderGoods = (data: SpreaderSearch & { current: number }) =>
  ask<Paged<SpreaderGoods>>({ url: 'v3/spreader/front/spreaderGoods/searchList', data })

/** A promoter's data for a product. `productPrice` and `stock` replace those in the goods details. */
export const spreaderGoodsDetail = (productId: Id) =>
  ask<{ commission: Money, stock: number, productPrice: Money }>({ url: 'v3/spreader/front/spreaderGoods/detail', data: { productId } })

/** Share link for a product. Members who open it are assigned to the promoter, who earns a commission on their orders. */
export const spreaderShareLink = (productId: Id) =>
  ask<{ shareLink: string }>({ url: 'v3/spreader/front/spreaderGoods/share', data: { productId } })

/** Records that the promoter shares a product. `spreaderMemberId` is the promoter's member id, not the key from a share link. */
export const addShareRecord = (data: { spreaderMemberId?: Id, productId: Id }) =>
  act({ url: 'v3/spreader/front/spreaderShare/addRecord', data })

/**
 * Assigns the member to the promoter whose share link the member has opened. `spreaderMemberId` is the promoter's key from this link.
 * Can be repeated after a lost response: the member stays assigned to the same promoter.
 */
export const editRelation = (spreaderMemberId: string | number) =>
  ask({ method: 'POST', url: 'v3/spreader/front/spreaderShare/editRelation', data: { spreaderMemberId } })

export interface SpreaderStore {
  memberAvatar?: string
  memberName: string
  goodsNumber: number
  shareLink?: string
  /** The shop belongs to the current member. */
  isSelf?: boolean
}

/** The member's own promoter shop, or the shop of the promoter with the given key. */
export const spreaderStore = (spreaderMemberId?: Id) =>
  ask<SpreaderStore>({ url: 'v3/spreader/front/spreaderStore/store', data: { spreaderMemberId } })

export const spreaderStoreGoods = (data: { current: number, queryType: ShopListType, spreaderMemberId?: Id }) =>
  ask<Paged<SpreaderGoods>>({ url: 'v3/spreader/front/spreaderStore/list', data })

/** Adds products to the promoter's shop, with ids joined by ",", or removes one. */
export const updateSpreaderStore = (productIds: Id, isCollect: boolean) =>
  act({ url: 'v3/spreader/front/spreaderStore/update', data: { productIds, isCollect } })

export const problemCategories = (current: number) =>
  ask<Paged<{ categoryId: Id, categoryName: string }>>({ url: 'v3/spreader/front/problemCategory/list', data: { current } })
export const problemList = (categoryId: Id, current: number) =>
  ask<Paged<{ problemId: Id, problemContent: string }>>({ url: 'v3/spreader/front/problem/list', data: { current, categoryId } })
/** `problemReply` is rich text with escaped markup. */
export const problemDetail = (problemId: Id) =>
  ask<{ problemContent: string, problemReply?: string }>({ url: 'v3/spreader/front/problem/detail', data: { problemId } })

/** Poster for inviting people, as PNG bytes. */
export const invitePoster = () =>
  ask({ url: 'v3/spreader/front/spreader/share/spreaderInvitePosters', data: { source: 0 }, responseType: 'arraybuffer' })
