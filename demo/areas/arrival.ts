import { refuse, told, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import { livingToken } from '../tokens'

declare module '../mall' {
  interface Mall {
    /** Logins on a computer that were approved by scanning a QR code on the phone: code → member id. */
    computerLogins: Map<string, number>
    /** Whether the user follows the shop's WeChat official account. */
    isFollowing: boolean
  }
}

export const seed = (mall: Mall) => {
  mall.computerLogins = new Map()
  mall.isFollowing = false
}

export const endpoints: Endpoints = {
  'POST v3/member/front/qr/login/grant': ({ mall, member, data }) => {
    if (!data.u || livingToken(mall, data.refreshToken)?.memberId !== member.memberId) refuse('二维码已失效，请刷新后重试')
    mall.computerLogins.set(data.u, member.memberId)
    return told('授权登录成功')
  },
  'GET v3/member/front/member/checkFollow': ({ mall }) => told(mall.isFollowing ? '已关注' : '请先关注公众号', mall.isFollowing || undefined),
}

export const actions: Actions = {
  followAccount: { label: '关注微信公众号', run: (mall) => void (mall.isFollowing = true) },
}
