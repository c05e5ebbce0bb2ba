import { AnswerState } from '@/api/codes/answer'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member } from '../records'
import { bindGuest } from '../rules/promoters'
import { bearer, endTokens, issueTokens, livingToken, refreshTokens } from '../tokens'
import { checkCaptcha, checkSmsCode } from './codes'
import { identityOf, vendorOf } from './seller'

export interface GuestLine { productId: number, buyNum: number, isLive?: number }

declare module '../mall' {
  interface Mall {
    /** Adds the products that a guest has put into the cart before the login. */
    mergeGuestCart?: (member: Member, lines: GuestLine[]) => void
    /** Members who must bind a phone number before they can log in. Each key is the value `u` of the login response. */
    phoneless: Map<string, Member>
  }
}

export const seed = (mall: Mall) => {
  mall.tokens = new Map()
  mall.phoneless = new Map()
}

/** The app sends passwords as Base64 of their UTF-8 text. */
export const isPassword = (sent: string | undefined, password: string) =>
  Boolean(password) && sent === Buffer.from(password).toString('base64')

export const memberWithMobile = ({ members }: Mall, mobile: string) => members.find(({ memberMobile }) => memberMobile === mobile)

/** The member's fields in a login response. Only sellers get store fields in addition. */
const profileOf = ({ memberId, memberName, memberNickName, memberAvatar, memberMobile }: Member) =>
  ({ memberId, memberName, memberNickName, memberAvatar, memberMobile })

export const logIn = ({ mall, data }: Context, member: Member, reg?: true) => {
  if (member.mustBindMobile) {
    const u = `u-${member.memberId}`
    mall.phoneless.set(u, member)
    refuse('请绑定手机号', AnswerState.PhoneNeeded, { u })
  }
  if (data.cartInfo) mall.mergeGuestCart?.(member, JSON.parse(data.cartInfo) as GuestLine[])
  return { ...issueTokens(mall, 'member', member.memberId), ...profileOf(member), reg }
}

export const register = ({ mall, data }: Context, memberMobile: string, fields: Partial<Member> = {}) => {
  const memberId = Math.max(...mall.members.map((member) => member.memberId), 100) + 1
  const member: Member = {
    memberId, memberMobile, memberName: `lumenda${memberId}`, memberNickName: '', memberTrueName: '', memberEmail: '', memberBirthday: '',
    memberAvatar: `/images/avatar/${memberId}.png`, gender: 0, loginPassword: '', payPassword: '', balance: 0, integral: 0, growth: 0, ...fields,
  }
  mall.members.push(member)
  bindGuest(mall, member, data.spreaderKey)
  return member
}

const passwordLogin = (context: Context) => {
  const { mall, data } = context
  checkCaptcha(context)
  const member = mall.members.find(({ memberMobile, memberName }) => data.username && [memberMobile, memberName].includes(data.username))
  if (!member || !isPassword(data.password, member.loginPassword)) refuse('账号或密码错误')
  return logIn(context, member)
}

export const endpoints: Endpoints = {
  'POST v3/frontLogin/oauth/token': (context) =>
    context.data.grant_type === 'refresh_token'
      ? refreshTokens(context.mall, 'member', context.data.refresh_token)
      : passwordLogin(context),

  'POST v3/sellerLogin/oauth/token': ({ mall, data }) => refreshTokens(mall, 'vendor', data.refresh_token),

  'POST v3/frontLogin/oauth/register': (context) => {
    const { mall, data } = context
    checkCaptcha(context)
    checkSmsCode(data.code)
    if (memberWithMobile(mall, data.phone)) refuse('该手机号已注册，请直接登录')
    return logIn(context, register(context, data.phone), true)
  },

  'POST v3/member/front/login/freeSecretLogin': (context) => {
    const { mall, data } = context
    checkCaptcha(context)
    checkSmsCode(data.smsCode)
    const known = memberWithMobile(mall, data.mobile)
    return known ? logIn(context, known) : logIn(context, register(context, data.mobile), true)
  },

  'POST v3/member/front/memberPassword/resetLoginPwd': ({ mall, data }) => {
    checkCaptcha({ mall, data: { ...data, verifyCode: data.graphicVerifyCode } })
    checkSmsCode(data.verifyCode)
    const member = memberWithMobile(mall, data.memberMobile) ?? refuse('该手机号未注册')
    member.loginPassword = Buffer.from(data.loginPwd, 'base64').toString()
    return told('密码重置成功')
  },

  /** Switches between the buyer's and the seller's account. The old token stays valid, because the app may discard the response. */
  'POST v3/frontLogin/oauth/changeRole': ({ mall, data }) => {
    const token = livingToken(mall, data.refreshToken)
    const member = mall.members.find(({ memberId }) => memberId === token?.memberId)
    if (!token || !member) refuse('登录已过期，请重新登录', AnswerState.LoginEnded)
    if (data.type !== '1') return { ...issueTokens(mall, 'member', member.memberId, token.login), ...profileOf(member) }
    const vendor = vendorOf(mall, member)
    if (vendor.isClosedOnPhones) refuse('移动端还未开放该功能', AnswerState.SellerPagesClosed)
    return { ...issueTokens(mall, 'vendor', member.memberId, token.login), ...profileOf(member), ...identityOf(mall, vendor) }
  },

  'POST v3/frontLogin/oauth/logout': ({ mall, data, headers }) => {
    const token = livingToken(mall, data.refresh_token) ?? bearer(mall, headers.authorization)
    endTokens(mall, ({ login }) => login === token?.login)
    return told('退出成功')
  },

  'POST v3/member/front/login/remove': ({ mall, member }) => {
    mall.members = mall.members.filter(({ memberId }) => memberId !== member.memberId)
    endTokens(mall, ({ memberId }) => memberId === member.memberId)
    return told('账号已注销')
  },
}
