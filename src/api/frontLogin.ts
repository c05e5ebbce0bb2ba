import type { LoginAnswer } from '@/store'
import { request } from '@/utils/request'

export interface LoginResult extends LoginAnswer {
  reg?: boolean
  /** Of an open store. */
  storeName?: string
  /** Present when a WeChat or Apple account is not tied to a member yet. */
  redirect?: unknown
  bindKey?: string
  /** With state 267: proves the account on the phone binding page. */
  u?: string
}

export interface PasswordLogin {
  username: string
  password: string
  loginType: 1
  source: 3 | 4
  verifyCode: string
  verifyKey: string
  clientId: string
  cartInfo?: string
}

export const loginByPassword = (data: PasswordLogin) =>
  request<LoginResult>({ url: 'v3/frontLogin/oauth/token', method: 'POST', data: { ...data } })

export const loginByWechat = (data: { code: string, appType: 1 | 2, clientId?: string, cartInfo?: string, storeId?: string }) =>
  request<LoginResult>({ url: 'v3/member/front/login/wechat/login', method: 'POST', data: { source: 3, ...data } })

export const loginByApple = (data: { identityToken: string, authorizationCode: string, storeId?: string, clientId?: string, userInfo?: string, cartInfo?: string }) =>
  request<LoginResult>({ url: 'v3/member/front/login/apple/login', method: 'POST', data: { source: 4, ...data } })

export interface SmsLogin {
  mobile: string
  smsCode: string
  source: 3 | 4
  verifyCode: string
  verifyKey: string
  storeId?: string
  clientId?: string
  cartInfo?: string
}

/** A number without an account gets one on the way. */
export const loginBySms = (data: SmsLogin) =>
  request<LoginResult>({ url: 'v3/member/front/login/freeSecretLogin', method: 'POST', data })

export interface Registration {
  phone: string
  /** The one that came by SMS. */
  code: string
  verifyCode: string
  verifyKey: string
  clientId: string
  source: 3 | 4
  spreaderKey?: string | number
  storeId?: string
  cartInfo?: string
}

export const register = (data: Registration) =>
  request<LoginResult>({ url: 'v3/frontLogin/oauth/register', method: 'POST', data })

/** A phone for an account: proved by the code that came by SMS. */
export interface PhoneBinding {
  mobile: string
  smsCode: string
  verifyCode: string
  verifyKey: string
  storeId?: string
  cartInfo?: string
}

/** For an account of the phone's WeChat or Apple that no member has yet; without a key for the member who is signed in. */
export interface AccountBinding extends PhoneBinding { bindKey: string, clientId: string, spreaderKey?: string }

export const bindMobileByWechat = (data: AccountBinding & { appType: 1 | 2 }) =>
  request<LoginResult>({ url: 'v3/member/front/login/wechat/bindMobile', method: 'POST', data: { bindType: 1, resource: 2, ...data } })

export const bindMobileByApple = (data: AccountBinding) =>
  request<LoginResult>({ url: 'v3/member/front/login/apple/bindMobile', method: 'POST', data: { bindType: 1, source: 4, ...data } })

/** For an account that may sign in only with a phone; `u` comes from its refused login. */
export const bindMobileByToken = (data: PhoneBinding & { u: string }) =>
  request<LoginResult>({ url: 'v3/member/front/login/wechat/bindMobile2', method: 'POST', data: { bindType: 1, resource: 2, ...data } })

/** The account's other identity: 1 leads to its store, 2 back to the member. Neither ends the present session. */
export const changeRole = (data: { refreshToken: string, source: 3 | 4, type: 1 | 2 }) =>
  request<LoginResult>({ url: 'v3/frontLogin/oauth/changeRole', method: 'POST', data })

/** Ends the session at the mall. */
export const logout = (refresh_token?: string) =>
  request({ url: 'v3/frontLogin/oauth/logout', method: 'POST', data: { refresh_token } })
