import { vi } from 'vitest'
import type { Role } from '@/store'

/** A request that has arrived; `name` is the last part of its path. */
interface Received { name: string, token: string, method: string, url: string, header: Record<string, string>, body: string }

/** 'drop' breaks the connection, 'page' is a proxy's error page when the server is down. */
type Reply = object | null | 'drop' | 'page'
/** Runs on the server while the client waits. If it returns nothing, the usual reply follows. */
type Event = () => Reply | void

const latency = 50

/**
 * A fake server that responds after a delay. It accepts one pair of tokens per role, first "member-a1" and "member-r1",
 * and issues the next pair for a refresh token, which can be used once.
 */
export const fakeMall = () => {
  const pairs = { member: 1, vendor: 1 }
  const dead = new Set<string>()
  const received: Received[] = []
  const planned: { name: string, reply: Reply | Event }[] = []

  const tokens = (role: Role) => ({ access_token: `${role}-a${pairs[role]}`, refresh_token: `${role}-r${pairs[role]}` })

  const refresh = (role: Role, token: string | null): Reply => {
    if (token !== tokens(role).refresh_token) return { state: 266, msg: '登录已过期' }
    pairs[role] += 1
    return { state: 200, data: tokens(role) }
  }
  const usual = ({ name, token, url, body }: Received): Reply => {
    if (name === 'token') return refresh(url.includes('sellerLogin') ? 'vendor' : 'member', new URLSearchParams(body).get('refresh_token'))
    const isAlive = !dead.has(token) && [tokens('member'), tokens('vendor')].some(({ access_token }) => access_token === token)
    return isAlive ? { state: 200, data: name } : { state: 266, msg: '请登录' }
  }
  const nextFor = (call: Received) => {
    const index = planned.findIndex(({ name }) => name === call.name)
    return index < 0 ? undefined : planned.splice(index, 1)[0]!.reply
  }

  vi.stubGlobal('fetch', async (url: string, { method = '', headers, body }: RequestInit) => {
    const header = headers as Record<string, string>
    const token = header.Authorization?.replace('Bearer ', '') ?? ''
    const call = { name: new URL(url).pathname.split('/').at(-1)!, token, method, url, header, body: String(body ?? '') }
    received.push(call)
    const plan = nextFor(call)
    await new Promise((resolve) => setTimeout(resolve, latency))
    const told = typeof plan === 'function' ? plan() : plan
    const reply = told === undefined ? usual(call) : told
    if (reply === 'drop') throw new TypeError('Failed to fetch')
    return new Response(reply === 'page' ? '<h1>502 Bad Gateway</h1>' : JSON.stringify(reply))
  })

  return {
    tokens,
    received,
    /** All requests in their order, such as "list member-a1". */
    get log() {
      return received.map(({ name, token }) => `${name} ${token}`.trim())
    },
    /** Invalidates the access token, but not the refresh token. */
    forget: (role: Role) => void dead.add(tokens(role).access_token),
    /** Sets the reply to the next request of this name; several replies are used in turn. */
    reply: (name: string, reply: Reply | Event) => void planned.push({ name, reply }),
  }
}
