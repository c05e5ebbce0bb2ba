import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask, askList } from '@/utils/request'
import { VerifyType } from './codes/msg'

export * from './codes/msg'

/** Phone number for an SMS code, and the captcha's text and key. */
export interface SmsRequest { mobile: string, verifyCode: string, verifyKey: string }

/** Sends a code by SMS. "free": to log in or to set a new password. "wxAuth": to bind a phone number. */
export const sendSmsCode = (data: SmsRequest & { type: 'free' | 'wxAuth' }) =>
  act({ method: 'GET', url: 'v3/msg/front/commons/smsCode', data })

/** Sends the code for a registration. */
export const sendRegisterCode = (data: SmsRequest) =>
  act({ method: 'GET', url: 'v3/msg/front/commons/getCaptcha', data: { verifyType: VerifyType.Mobile, ...data } })

/** Sends a code to a phone or an e-mail address. `changeType`: "old" already bound, "new" to be bound. */
export const sendVerifyCode = (data: { verifyType: VerifyType, verifyAddr: string, changeType?: 'old' | 'new' | '', type?: '' }) =>
  act({ method: 'GET', url: 'v3/msg/front/commons/sendVerifyCode', data })

export interface NoticeCategory { tplTypeCode: string, msgName: string, msgNum: number }

export const msgListNum = () => askList<NoticeCategory>({ url: 'v3/msg/front/msg/msgListNum' })

export interface NoticeMessage {
  receiveId: Id
  msgSendTime: string
  /** 0 not read yet. */
  msgState: number
  tplName: string
  msgContent: string
  tplTypeCode: string
  /** The message's link, as JSON text. */
  msgLinkInfo?: string
}

/** The mall's messages of one category, or all. */
export const msgList = (data: PageQuery & { tplType?: string }) => ask<Paged<NoticeMessage>>({ url: 'v3/msg/front/msg/msgList', data })

/** Marks the given messages as read, or all messages including the chats. */
export const readMsg = (data: { receiveIds: string } | { isAllRead: true, isPc: false }) =>
  act({ url: 'v3/msg/front/msg/read', data })

export interface NoticeTemplate { tplName: string, tplCode: string, isReceive: number }

export const noticeSettings = () => askList<{ tplName: string, memberTplList: NoticeTemplate[] }>({ url: 'v3/msg/front/msg/setting/list' })
export const setReceive = (data: { tplCode: string, isReceive: 0 | 1 }) =>
  act({ url: 'v3/msg/front/msg/setting/isReceive', data })
