import type { LoginAnswer } from '@/store'
import { handOver } from '@/utils/guestHandover'
import { act } from '@/utils/request'
import { RoleChange } from './codes/frontLogin'

export * from './codes/frontLogin'

export interface LoginResult extends LoginAnswer {
  reg?: boolean
  /** Name of the account's store, if there is one. */
  storeName?: string
  /** Set if the WeChat or Apple account isn't bound to a member yet. */
  redirect?: unknown
  bindKey?: string
  /** With the state `PhoneNeeded`: token for the phone binding page. */
  u?: string
}

/** Every login also sends the guest's cart, which the server adds to the member's cart. */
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

/** Creates an account if the phone number has none. */
export const loginBySms = (data: SmsLogin) =>
  signIn('v3/member/front/login/freeSecretLogin', data)

export interface Registration {
  phone: string
  /** Code received by SMS. */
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

/** A phone number to bind to an account. The SMS code proves that the number belongs to the user. */
export interface PhoneBinding {
  mobile: string
  smsCode: string
  verifyCode: string
  verifyKey: string
  storeId?: string
}

/** A phone number to bind to a WeChat or Apple account that isn't bound to a member yet. If `bindKey` is empty, the number is bound to the logged-in member. */
export interface AccountBinding extends PhoneBinding { bindKey: string, clientId: string, spreaderKey?: string }

export const bindMobileByWechat = (data: AccountBinding & { appType: 1 | 2 }) =>
  signIn('v3/member/front/login/wechat/bindMobile', { bindType: 1, resource: 2, ...data })

export const bindMobileByApple = (data: AccountBinding) =>
  signIn('v3/member/front/login/apple/bindMobile', { bindType: 1, source: 4, ...data })

/** Binds a phone number to an account that can't log in without one. `u` comes from the response to the refused login. */
export const bindMobileByToken = (data: PhoneBinding & { u: string }) =>
  signIn('v3/member/front/login/wechat/bindMobile2', { bindType: 1, resource: 2, ...data })

/**
 * Switches between member and seller. The current session stays valid; one of its tokens proves the user's identity.
 */
export const changeRole = (data: { source: 3 | 4, type: RoleChange }, token: 'access_token' | 'refresh_token' = 'access_token') =>
  act<LoginResult>({ url: 'v3/frontLogin/oauth/changeRole', data, role: data.type === RoleChange.ToSeller ? 'member' : 'vendor', proof: (session) => ({ refreshToken: session[token] }) })

/** Ends the session on the server. */
export const logout = (refresh_token?: string) =>
  act({ url: 'v3/frontLogin/oauth/logout', data: { refresh_token } })
