import type { ChatOrder } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import type { ChatContact, ContactQuery } from '@/api/helpdesk'
import type { Paged } from '@/api/paged'
import { ask, askList } from '@/utils/request'

/** The store's chats with members, latest first. */
export const memberContacts = (data: ContactQuery) => askList<ChatContact>({ url: 'v3/helpdesk/seller/chat/list', data })

export interface QuickReplyRow { msgContent: string, isShow: number }
export const quickReplies = (data: { current: number }) => ask<Paged<QuickReplyRow>>({ url: 'v3/helpdesk/seller/quick/list', data })

/** A member's orders in the store. */
export const userOrders = (data: { current: number, memberId: Id }) =>
  ask<Paged<ChatOrder>>({ url: 'v3/business/seller/orderInfo/userOrders', data })

export interface SeenGoods { productId: number, goodsImage: string, goodsName: string, productPrice: Money }
/** A member's browsing history. The server expects the member's id as `storeId`. */
export const userFootprint = ({ current, memberId }: { current: number, memberId: Id }) =>
  ask<Paged<SeenGoods>>({ url: 'v3/member/seller/productLook/userFootprint', data: { current, storeId: memberId } })

export interface OwnGoods { productId: number, mainImage: string, goodsName: string, goodsPrice: Money }
/** Everything that the store sells. */
export const ownGoods = (data: { current: number }) => ask<Paged<OwnGoods>>({ url: 'v3/goods/seller/goods/list', data })
