import type { LoginAnswer } from '@/store'
import { handOver } from '@/utils/guestHandover'
import { act } from '@/utils/request'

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

/** Whatever signs somebody in takes the guest's cart along. */
const signIn = (url: string, data: object) =>
  handOver((cart) => act<LoginResult>({ url, data: { ...data, ...cart } }))

export interface PasswordLogin {
  username: string
  password: string
  loginType: 1
  source: 3 | 4
  verifyCode: string
  verifyKey: string
  clientId: string
}

export const loginByPassword = (data: PasswordLogin) =>
  signIn('v3/frontLogin/oauth/token', data)

export const loginByWechat = (data: { code: string, appType: 1 | 2, clientId?: string, storeId?: string }) =>
  signIn('v3/member/front/login/wechat/login', { source: 3, ...data })

export const loginByApple = (data: { identityToken: string, authorizationCode: string, storeId?: string, clientId?: string, userInfo?: string }) =>
  signIn('v3/member/front/login/apple/login', { source: 4, ...data })

export interface SmsLogin {
  mobile: string
  smsCode: string
  source: 3 | 4
  verifyCode: string
  verifyKey: string
  storeId?: string
  clientId?: string
}

/** A number without an account gets one on the way. */
export const loginBySms = (data: SmsLogin) =>
  signIn('v3/member/front/login/freeSecretLogin', data)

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
}

export const register = (data: Registration) =>
  signIn('v3/frontLogin/oauth/register', data)

/** A phone for an account: proved by the code that came by SMS. */
export interface PhoneBinding {
  mobile: string
  smsCode: string
  verifyCode: string
  verifyKey: string
  storeId?: string
}

/** For an account of the phone's WeChat or Apple that no member has yet; without a key for the member who is signed in. */
export interface AccountBinding extends PhoneBinding { bindKey: string, clientId: string, spreaderKey?: string }

export const bindMobileByWechat = (data: AccountBinding & { appType: 1 | 2 }) =>
  signIn('v3/member/front/login/wechat/bindMobile', { bindType: 1, resource: 2, ...data })

export const bindMobileByApple = (data: AccountBinding) =>
  signIn('v3/member/front/login/apple/bindMobile', { bindType: 1, source: 4, ...data })

/** For an account that may sign in only with a phone; `u` comes from its refused login. */
export const bindMobileByToken = (data: PhoneBinding & { u: string }) =>
  signIn('v3/member/front/login/wechat/bindMobile2', { bindType: 1, resource: 2, ...data })

/**
 * The account's other identity: 1 leads to its store, 2 back to the member. Neither ends the present session: going over, one
 * proves who one is with a token of it.
 */
export const changeRole = (data: { source: 3 | 4, type: 1 | 2 }, token: 'access_token' | 'refresh_token' = 'access_token') =>
  act<LoginResult>({ url: 'v3/frontLogin/oauth/changeRole', data, role: data.type === 1 ? 'member' : 'vendor', proof: (session) => ({ refreshToken: session[token] }) })

/** Ends the session at the mall. */
export const logout = (refresh_token?: string) =>
  act({ url: 'v3/frontLogin/oauth/logout', data: { refresh_token } })
