import type { GoodsRow, Id, ShopType } from '@/api/goods'
import type { Paged, PageQuery, Pagination } from '@/api/paged'
import type { UserCenterData } from '@/store'
import { act, ask, askList } from '@/utils/request'
import type { SessionSnapshot } from '@/utils/session'
import type { BalanceChange } from './codes/wallet'

export interface SettingRow {
  name: string
  value: string
  /** Set for settings that are a picture. */
  imageUrl?: string
}

/** Settings of the member area, in the order of `names`. */
export const memberSettings = (names: string[]) =>
  askList<SettingRow>({ url: 'v3/member/front/memberSetting/getSettingList', data: { str: names.join() } })

/** Exchanges a WeChat login code for the member's openid, the id by which WeChat identifies the member to this app. */
export const wechatOpenId = (code: string) =>
  act<string>({ url: 'v3/member/front/login/wechat/getOpenId', data: { code, source: 2 } })

export interface MemberAddress {
  addressId: number | string
  memberName: string
  telMobile: string
  /** Name of the place, sometimes followed by "#@#" and a description. */
  addressAll: string
  subAddress?: string
  detailAddress: string
  /** Six digits; `cityCode` and `districtCode` have twelve. */
  provinceCode: string
  cityCode: string
  districtCode: string
  adcode?: string
  latitude: number | string
  longitude: number | string
  isDefault?: number
  /** Whether the store delivers there. Set only if the request contains a store. */
  deliver?: boolean
}

/** The member's profile, with numbers such as the member's points. Some fields are in only one of these two responses. */
export const memberInfo = () => ask<UserCenterData>({ url: 'v3/member/front/member/memberInfo' })
export const getInfo = () => ask<UserCenterData>({ url: 'v3/member/front/member/getInfo' })

/** `verifyCode` is the code that came by SMS, `graphicVerifyCode` the captcha's text. */
export const resetLoginPwd = (data: { memberMobile: string, verifyCode: string, loginPwd: string, graphicVerifyCode: string, verifyKey: string }) =>
  act({ url: 'v3/member/front/memberPassword/resetLoginPwd', data })

/** Adds a product to the member's browsing history. */
export const addLookLog = (productId: number | string) =>
  act({ url: 'v3/member/front/productLookLog/add', data: { productId } })

/** Adds products to the favourites or removes them; `productIds` is joined by ",". */
export const updateFollowProduct = (productIds: number | string, isCollect: boolean) =>
  act({ url: 'v3/member/front/followProduct/update', data: { productIds, isCollect } })

/** Editable fields of the profile. Each request changes one of them. `memberAvatar` is the path of an uploaded picture. */
export type Profile = Pick<UserCenterData, 'memberAvatar' | 'memberNickName' | 'memberTrueName' | 'gender' | 'memberBirthday'>
export const updateInfo = (data: Profile) =>
  act({ url: 'v3/member/front/member/updateInfo', data })

/** Successful if a phone is bound, else the state is `PhoneNeeded`. */
export const getIsBindMobile = () => ask({ mayBeEmpty: true, url: 'v3/member/front/member/isBindMobile' })

/** Deletes the member's account permanently. */
export const removeAccount = () => act({ url: 'v3/member/front/login/remove' })

/** Requests that change a phone number or an e-mail address also need the access token in the body. */
const proof = ({ access_token: key }: SessionSnapshot) => ({ key })

export const verifyOldMobile = (data: { memberMobile: string, smsCode: string }) =>
  act({ url: 'v3/member/front/memberPassword/verifyOldMobile', data, proof })

/** State `ContactTaken`: the number belongs to another account. `isUnbound` moves the number to this account. */
export const editMobile = (data: { memberMobile: string, smsCode: string, isUnbound?: 1 }) =>
  act({ url: 'v3/member/front/memberPassword/editMobile', data, proof })

export const verifyOldEmail = (data: { memberEmail: string, emailCode: string }) =>
  act({ url: 'v3/member/front/memberPassword/verifyOldEmail', data, proof })

/** Works like `editMobile`. */
export const editEmail = (data: { memberEmail: string, emailCode: string, isUnbound?: 1 }) =>
  act({ url: 'v3/member/front/memberPassword/editEmail', data, proof })

/** Binds the member's first e-mail address. */
export const addEmail = (data: { memberEmail: string, emailCode: string, isUnbound?: 1 }) =>
  act({ url: 'v3/member/front/memberPassword/editEmail', data })

/** SMS code that is needed to set a first password, or to replace a forgotten pay password. To change a password, the old password is needed instead. All passwords are sent encoded. */
export interface PasswordProof { memberMobile: string, verifyCode: string }

export const addLoginPwd = (data: PasswordProof & { loginPwd: string }) =>
  act({ url: 'v3/member/front/memberPassword/addLoginPwd', data })

export const addPayPwd = (data: PasswordProof & { payPwd: string }) =>
  act({ url: 'v3/member/front/memberPassword/addPayPwd', data })

export const editLoginPwd = (data: { oldLoginPwd: string, loginPwd: string }) =>
  act({ url: 'v3/member/front/memberPassword/editLoginPwd', data })

export const editPayPwd = (data: { oldPayPwd: string, payPwd: string }) =>
  act({ url: 'v3/member/front/memberPassword/editPayPwd', data })

/** The templates of WeChat's messages that members can subscribe to. */
export const getActiveSubscribeTemplates = () =>
  askList<{ priTmplId?: string }>({ url: 'v3/member/front/MPSubscribeMsg/getActiveTpl' })

/** A WeChat or Apple account that can be bound to the member's account. Flags are on if they are true, 1 or "1". */
export interface BindingRow { provider: string, name?: string, enabled?: unknown, bound?: unknown, canBind?: unknown, canUnbind?: unknown }
/** With the state `PhoneNeeded`: whether a phone must be bound first. */
export interface UnbindAnswer { needBindMobile?: unknown }

export const thirdPartyList = () =>
  ask<{ bindings?: BindingRow[] }>({ url: 'v3/member/front/login/thirdParty/list' })

export const bindWechat = (data: { code: string, appType: 1 | 2 }) =>
  act({ url: 'v3/member/front/login/thirdParty/wechat/bind', data })

export const bindApple = (data: { identityToken: string, authorizationCode: string, nonce?: string, userInfo?: string }) =>
  act({ url: 'v3/member/front/login/thirdParty/apple/bind', data: { source: 4, ...data } })

export const unbindWechat = () =>
  act<UnbindAnswer | undefined>({ url: 'v3/member/front/login/thirdParty/wechat/unbind' })

export const unbindApple = () =>
  act<UnbindAnswer | undefined>({ url: 'v3/member/front/login/thirdParty/apple/unbind' })

export interface FollowedStore {
  followId: Id
  storeId: Id
  storeName: string
  storeLogo?: string
  /** 1: the mall itself runs the store. */
  isOwnStore?: number
  followNumber?: number
  /** 1: marked as a special favourite. */
  isTop: number
  shopType?: ShopType
  goodsList?: GoodsRow[]
}

export const followStoreList = (data: PageQuery) =>
  ask<{ storeList: FollowedStore[], pagination: Pagination }>({ url: 'v3/member/front/followStore/list', data })

export const updateFollowStore = (storeIds: Id, isCollect: boolean) =>
  act({ url: 'v3/member/front/followStore/update', data: { storeIds, isCollect } })

export const editSpecialStore = (followId: Id, isTop: 0 | 1) =>
  act({ url: 'v3/member/front/followStore/editSpecial', data: { followId, isTop } })

/** The member's browsing history in one store. */
export const myFootprint = (data: { current: number, storeId: Id }) =>
  ask<Paged<GoodsRow>>({ url: 'v3/member/front/productLookLog/myFootprint', data })

/** Goods in the member's favourites or browsing history. */
export interface MarkedGoods extends GoodsRow { shareLink: string }
/** `followId` identifies a row, `logId` is for deleting it. */
export interface LookedAtGoods extends MarkedGoods { logId: Id, followId: Id }
export interface LookDay { time: string, productLookLogInfoList: LookedAtGoods[] }

export const followProductList = (data: PageQuery) =>
  ask<Paged<MarkedGoods>>({ url: 'v3/member/front/followProduct/list', data })

/** Browsing history. `pageSize` counts goods, so a page may start in the middle of a day. */
export const lookLogList = (data: PageQuery) =>
  ask<Paged<LookDay>>({ url: 'v3/member/front/productLookLog/list', data })
export const deleteLookLog = (logIds: Id) =>
  act({ url: 'v3/member/front/productLookLog/delete', data: { logIds } })
export const emptyLookLog = () => act({ method: 'GET', url: 'v3/member/front/productLookLog/empty' })

export const getMemberIntegral = () =>
  ask<{ memberIntegral: number }>({ url: 'v3/member/front/integralLog/getMemberIntegral' })

/** A gain or loss of points. `value` contains no "+" or "-". */
export interface PointsChange { typeDesc: string, value: number, description?: string, createTime: string }
export const integralLogList = (data: PageQuery & { type: BalanceChange }) =>
  ask<Paged<PointsChange>>({ url: 'v3/member/front/integralLog/list', method: 'POST', data })

/** Logs the member in on the computer that shows the QR code `u`. */
export const grantQrLogin = (u: string) =>
  act({ url: 'v3/member/front/qr/login/grant', data: { u }, proof: ({ refresh_token: refreshToken }) => ({ refreshToken }) })

/** Whether the WeChat user behind `code` follows the mall's WeChat account. If not, `msg` asks the user to follow it. */
export const checkFollow = (data: { code: string, parentStoreId: string }) =>
  act<unknown>({ method: 'GET', url: 'v3/member/front/member/checkFollow', data })

/** Reports which WeChat messages the member agreed to; `tmpl` is a JSON list of `{ priTmplId, status }`. */
export const reportSubscriptions = (data: { openid: string, tmpl: string }) =>
  act({ url: 'v3/member/front/subscriptionsMpMsg/subscriptions', data, header: { 'Content-Type': 'application/json' } })
