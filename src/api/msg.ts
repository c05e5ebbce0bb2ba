import { request } from '@/utils/request'

/** What a code is sent for, and the captcha that guards it. */
export interface SmsRequest { mobile: string, verifyCode: string, verifyKey: string }

/** Sends a code: "free" to sign in or for a new password, "wxAuth" to bind a phone. */
export const sendSmsCode = (data: SmsRequest & { type: 'free' | 'wxAuth' }) =>
  request({ url: 'v3/msg/front/commons/smsCode', data })

/** Sends the code for a registration. */
export const sendRegisterCode = (data: SmsRequest) =>
  request({ url: 'v3/msg/front/commons/getCaptcha', data: { verifyType: 2, ...data } })

/** Sends a code to a member's own phone (2) or e-mail address (1): the bound one, "old", or the one to be bound. */
export const sendVerifyCode = (data: { verifyType: 1 | 2, verifyAddr: string, changeType?: 'old' | 'new' | '', type?: '' }) =>
  request({ url: 'v3/msg/front/commons/sendVerifyCode', data })
