import type { Id } from '@/api/goods'
import type { Paged } from '@/api/paged'
import { ask, askList } from '@/utils/request'
import type { MsgType, UserType } from './codes/helpdesk'

export * from './codes/helpdesk'

const unread = {
  member: 'v3/helpdesk/front/chat/unReadMsgNum',
  store: 'v3/helpdesk/seller/chat/unReadMsgNum',
}

/** Number of chat messages that the member, or the store, hasn't read yet. */
export const unReadMsgNum = (side: keyof typeof unread) => ask<number>({ url: unread[side] })

export interface ChatMessage {
  msgId: number
  msgType: MsgType
  /** JSON text; `utils/chat/bodies` reads it. */
  msgContent: string
  /** Role of the writer. */
  userType: UserType
  /** 1: read by the recipient. */
  msgState: number
  addTime: string
  vendorAvatar?: string
  memberAvatar?: string
}

export interface LogQuery { pageSize: number, msgId?: number }

/** A conversation's messages older than `msgId`, the oldest first. */
export const memberChatLog = (data: LogQuery & { storeId: Id }) =>
  askList<ChatMessage>({ url: 'v3/helpdesk/front/chat/msgLog', method: 'POST', data })
export const sellerChatLog = (data: LogQuery & { memberId: Id }) =>
  askList<ChatMessage>({ url: 'v3/helpdesk/seller/chat/msgLog', method: 'POST', data })

/** A conversation in a message centre, with its last message. */
export interface ChatContact extends Pick<ChatMessage, 'msgId' | 'msgType' | 'msgContent' | 'addTime' | 'vendorAvatar' | 'memberAvatar'> {
  storeId: number
  storeName: string
  memberId: number
  memberName: string
  vendorId?: number
  /** Number of messages in this conversation that the user hasn't read. */
  receiveMsgNumber: number
}

export interface ContactQuery { current: number, pageSize: number, msgId?: number }

export const storeContacts = (data: ContactQuery) => askList<ChatContact>({ url: 'v3/helpdesk/front/chat/storeList', data })

export interface ChatProblem { msgContent: string, msgReply: string, isShow: number }

/** Frequent questions to a store, with its answers. */
export const chatProblems = (data: { storeId: Id, current: number }) =>
  ask<Paged<ChatProblem>>({ url: 'v3/helpdesk/front/chat/problemList', data })
