import type { NoticeCategory, NoticeMessage, NoticeTemplate } from '@/api/msg'
import type { Paged } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'

/** A message from the mall to a store. */
export interface SellerMessage extends Omit<NoticeMessage, 'tplName'> { tplTypeName: string }

export const sellerMsgList = (data: { pageSize: number, current?: number, tplType?: string }) =>
  ask<Paged<SellerMessage>>({ url: 'v3/msg/seller/msg/list', data })

/** Marks the given messages as read, or all messages including the chats. */
export const readSellerMsg = (data: { receiveIds: string } | { isAllRead: true, isPc: false }) =>
  act({ url: 'v3/msg/seller/msg/read', data })

export const sellerMsgListNum = () => askList<NoticeCategory>({ url: 'v3/msg/seller/msg/msgListNum' })

export interface SellerTemplateGroup { tplName: string, storeTplList: NoticeTemplate[] }
export const sellerNoticeSettings = () => askList<SellerTemplateGroup>({ url: 'v3/msg/seller/msg/setting/mobileList' })
export const setSellerReceive = (data: { tplCode: string, isReceive: 0 | 1 }) =>
  act({ url: 'v3/msg/seller/msg/setting/isReceive', data })
