import type { DemoMall } from '../../demo/server'
import { issueTokens } from '../../demo/tokens'
import type { LoginAnswer, Role } from '../../src/store/session'

/** "member" is a buyer with data of every kind, "seller" the owner of an open store. A number selects another account. */
export type Who = 'member' | 'seller' | `${'member' | 'seller'} ${number}`

const usual = { member: 1, seller: 11 }

/** Entries in the phone's storage after this user's login. */
export const sessionOf = async ({ url, mall }: DemoMall, who: Who) => {
  const [, kind, number] = /^(member|seller) ?(\d*)$/.exec(who) ?? []
  if (!kind) throw new Error(`"${who}" should be "member", "seller", or one of them with the number of an account`)
  const memberId = Number(number || usual[kind as keyof typeof usual])
  const { refresh_token } = issueTokens(mall, 'member', memberId)

  const ask = async <T>(path: string, token: string, body?: Record<string, string>) => {
    const answer = await fetch(`${url}/${path}`, {
      method: body ? 'POST' : 'GET', body: body && new URLSearchParams(body), headers: { Authorization: `Bearer ${token}` },
    })
    const { state, msg, data } = await answer.json() as { state: number, msg: string, data: T }
    if (state !== 200) throw new Error(`${who} can't log in: ${msg}`)
    return data
  }
  const identity = async (role: Role) => {
    const { access_token, refresh_token: next, ...user } = await ask<LoginAnswer>('v3/frontLogin/oauth/changeRole', '', { refreshToken: refresh_token, type: role === 'vendor' ? '1' : '2' })
    return { ...user, [`${role}_access_token`]: access_token, [`${role}_refresh_token`]: next, [`${role}_token_time`]: Date.now() }
  }

  const member = await identity('member')
  const userCenterData = await ask('v3/member/front/member/memberInfo', String(member.member_access_token))
  const userInfo = kind === 'seller' ? { ...member, ...await identity('vendor'), role: 'vendor' } : { ...member, role: undefined }
  return { userInfo, userCenterData, kvr_login_time: Date.now() }
}
