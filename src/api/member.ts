import type { UserCenterData } from '@/store'
import { request } from '@/utils/request'

export interface SettingRow {
  name: string
  value: string
  /** Set for settings that are a picture. */
  imageUrl?: string
}

/** The member area's settings; the n-th row answers the n-th name. */
export const memberSettings = (names: string[]) =>
  request<SettingRow[]>({ url: 'v3/member/front/memberSetting/getSettingList', data: { str: names.join() } })

/** Turns a WeChat login code into the member's openid. */
export const wechatOpenId = (code: string) =>
  request<string>({ url: 'v3/member/front/login/wechat/getOpenId', method: 'POST', data: { code, source: 2 } })

/** Where a member's orders go. */
export interface MemberAddress {
  addressId: number | string
  memberName: string
  telMobile: string
  /** The place: its name, perhaps with "#@#" and a description. */
  addressAll: string
  subAddress?: string
  detailAddress: string
  /** Six digits, the other two twelve. */
  provinceCode: string
  cityCode: string
  districtCode: string
  adcode?: string
  latitude: number | string
  longitude: number | string
  /** 1 is the default one. */
  isDefault?: number
  /** Told when it was asked for a store: whether that store delivers there. */
  deliver?: boolean
}

/** The member's profile and figures; either of the two may tell a field. */
export const memberInfo = () => request<UserCenterData>({ url: 'v3/member/front/member/memberInfo' })
export const getInfo = () => request<UserCenterData>({ url: 'v3/member/front/member/getInfo' })

/** `verifyCode` is the code that came by SMS, `graphicVerifyCode` the captcha's text. */
export const resetLoginPwd = (data: { memberMobile: string, verifyCode: string, loginPwd: string, graphicVerifyCode: string, verifyKey: string }) =>
  request({ url: 'v3/member/front/memberPassword/resetLoginPwd', method: 'POST', data })

/** Keeps a goods in the member's browsing history. */
export const addLookLog = (productId: number | string) =>
  request({ url: 'v3/member/front/productLookLog/add', method: 'POST', data: { productId } })

/** Makes goods favourites, or takes them off; `productIds` is joined by ",". */
export const updateFollowProduct = (productIds: number | string, isCollect: boolean) =>
  request({ url: 'v3/member/front/followProduct/update', method: 'POST', data: { productIds, isCollect } })
