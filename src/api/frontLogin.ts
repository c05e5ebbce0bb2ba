import type { LoginAnswer } from '@/store'
import { request } from '@/utils/request'

export interface LoginResult extends LoginAnswer {
  reg?: boolean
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
