import type { NoticeCategory, NoticeMessage, NoticeTemplate } from '@/api/msg'
import type { Paged } from '@/api/paged'
import { request, requestList } from '@/utils/request'

/** What the mall tells a store. */
export interface SellerMessage extends Omit<NoticeMessage, 'tplName'> { tplTypeName: string }

export const sellerMsgList = (data: { pageSize: number, current?: number, tplType?: string }) =>
  request<Paged<SellerMessage>>({ url: 'v3/msg/seller/msg/list', data })

/** Marks messages as read: some, or all of them and the chats as well. */
export const readSellerMsg = (data: { receiveIds: string } | { isAllRead: true, isPc: false }) =>
  request({ url: 'v3/msg/seller/msg/read', method: 'POST', data })

export const sellerMsgListNum = () => requestList<NoticeCategory>({ url: 'v3/msg/seller/msg/msgListNum' })

export interface SellerTemplateGroup { tplName: string, storeTplList: NoticeTemplate[] }
export const sellerNoticeSettings = () => requestList<SellerTemplateGroup>({ url: 'v3/msg/seller/msg/setting/mobileList' })
export const setSellerReceive = (data: { tplCode: string, isReceive: 0 | 1 }) =>
  request({ url: 'v3/msg/seller/msg/setting/isReceive', method: 'POST', data })
