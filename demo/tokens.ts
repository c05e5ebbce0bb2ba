import { randomUUID } from 'node:crypto'
import type { Socket } from 'socket.io'
import { AnswerState } from '@/api/codes/answer'
import { refuse } from './answer'
import type { Mall } from './mall'
import { day, hour } from './time'

export type Role = 'member' | 'vendor'

export interface Token {
  role: Role
  memberId: number
  kind: 'access' | 'refresh'
  /** Id of the login. A logout ends all tokens with the same id. */
  login: string
  expires: number
}

declare module './mall' {
  interface Mall { tokens: Map<string, Token> }
}

/** Issues new tokens. Earlier access tokens stay valid for their hour, for requests that are still running. */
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

/** Replaces both tokens. Each refresh token can be used only once. */
export const refreshTokens = (mall: Mall, role: Role, text: string) => {
  const token = livingToken(mall, text)
  if (token?.kind !== 'refresh' || token.role !== role) refuse('登录已过期，请重新登录', AnswerState.LoginEnded)
  mall.tokens.delete(text)
  return issueTokens(mall, role, token.memberId, token.login)
}

/** The valid access token in a request's header, if it belongs to the role. */
export const bearer = (mall: Mall, authorization: string | undefined, role?: Role) => {
  const token = livingToken(mall, authorization?.replace(/^Bearer /, ''))
  return token?.kind === 'access' && (!role || token.role === role) ? token : undefined
}

/** The valid access token with which a socket was opened. */
export const ownerOf = (mall: Mall, { handshake }: Socket) => bearer(mall, String((handshake.auth as { token?: string }).token))

export const endTokens = (mall: Mall, isEnded: (token: Token) => boolean) => {
  for (const [text, token] of mall.tokens) {
    if (isEnded(token)) mall.tokens.delete(text)
  }
}
