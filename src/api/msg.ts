import { request } from '@/utils/request'

/** What a code is sent for, and the captcha that guards it. */
export interface SmsRequest { mobile: string, verifyCode: string, verifyKey: string }

/** Sends a code: "free" to sign in or for a new password, "wxAuth" to bind a phone. */
export const sendSmsCode = (data: SmsRequest & { type: 'free' | 'wxAuth' }) =>
  request({ url: 'v3/msg/front/commons/smsCode', data })

/** Sends the code for a registration. */
export const sendRegisterCode = (data: SmsRequest) =>
  request({ url: 'v3/msg/front/commons/getCaptcha', data: { verifyType: 2, ...data } })
