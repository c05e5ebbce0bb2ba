import { randomUUID } from 'node:crypto'
import type { Socket } from 'socket.io'
import { refuse } from './answer'
import type { Mall } from './mall'
import { day, hour } from './time'

export type Role = 'member' | 'vendor'

export interface Token {
  role: Role
  memberId: number
  kind: 'access' | 'refresh'
  /** Tokens of one login end together. */
  login: string
  expires: number
}

declare module './mall' {
  interface Mall { tokens: Map<string, Token> }
}

/** A new pair. Earlier access tokens live on until their hour is over, for calls that are under way. */
export const issueTokens = (mall: Mall, role: Role, memberId: number, login: string = randomUUID()) => {
  const issue = (kind: Token['kind'], life: number) => {
    const text = `${kind}-${randomUUID()}`
    mall.tokens.set(text, { role, memberId, kind, login, expires: mall.clock.now() + life })
    return text
  }
  return { access_token: issue('access', hour), refresh_token: issue('refresh', 30 * day), role }
}

export const livingToken = (mall: Mall, text: string | undefined) => {
  const token = mall.tokens.get(text ?? '')
  return token && token.expires > mall.clock.now() ? token : undefined
}

/** Both tokens anew; the refresh token is spent. */
export const refreshTokens = (mall: Mall, role: Role, text: string) => {
  const token = livingToken(mall, text)
  if (token?.kind !== 'refresh' || token.role !== role) refuse('登录已过期，请重新登录', 266)
  mall.tokens.delete(text)
  return issueTokens(mall, role, token.memberId, token.login)
}

/** Who speaks: the bearer's token, when it is an access token of the role. */
export const bearer = (mall: Mall, authorization: string | undefined, role?: Role) => {
  const token = livingToken(mall, authorization?.replace(/^Bearer /, ''))
  return token?.kind === 'access' && (!role || token.role === role) ? token : undefined
}

/** Who has opened a connection, as the token tells that came along. */
export const ownerOf = (mall: Mall, { handshake }: Socket) => bearer(mall, String((handshake.auth as { token?: string }).token))

export const endTokens = (mall: Mall, isEnded: (token: Token) => boolean) => {
  for (const [text, token] of mall.tokens) {
    if (isEnded(token)) mall.tokens.delete(text)
  }
}
