import type { Server } from 'socket.io'

/**
 * All that the mall knows. A domain adds its own fields in its file:
 *
 *     declare module '../mall' {
 *       interface Mall { gifts: Gift[] }
 *     }
 *     export const seed = (mall: Mall) => void (mall.gifts = […])
 */
export interface Mall {
  clock: { now(): number, advance(ms: number): void }
  /** The last 500 calls, the newest last. */
  requests: SeenRequest[]
  /** Calls that no area answers, and those that failed: a journey ends with none. */
  unanswered: string[]
  /** The sockets of chat and live rooms. */
  io: Server
  /** Lets the next call of a path go wrong: `mall.next('orderPay/doPay', { drop: true })`. */
  next(path: string, trouble: Trouble): void
  troubles: (Trouble & { path: string })[]
  /** Writes null in place of every list, or of all data: what servers do with what is empty. */
  nulls?: 'lists' | 'data'
  /** Back to the state of the start; everybody is logged out. */
  reset(): void
}

interface SeenRequest {
  method: string
  path: string
  data: Record<string, string>
  headers: Record<string, unknown>
  time: number
}

/** What befalls a call. With a `state` no area sees it; all others are carried out. */
interface Trouble {
  state?: number
  msg?: string
  /** Milliseconds until the answer. */
  late?: number
  /** The answer never comes: the connection breaks. */
  drop?: boolean
  /** Carried out twice, and the second answer is the one that comes: a phone has repeated the call by itself. */
  twice?: boolean
  /** Only calls with these fields. */
  data?: Record<string, string>
}

/** Takes the trouble that awaits this call. */
export const troubleOf = ({ troubles }: Mall, path: string, data: Record<string, string>) => {
  const index = troubles.findIndex((trouble) =>
    path.endsWith(trouble.path) && Object.entries(trouble.data ?? {}).every(([name, value]) => data[name] === value))
  return index < 0 ? undefined : troubles.splice(index, 1)[0]
}

/**
 * The other side of the demo: what sellers, riders, banks and time do. A test calls `demo.act('ship', { orderSn })`,
 * a person uses the page "/demo".
 */
export type Actions = Record<string, {
  label: string
  /** The fields that it takes, each with its usual value. */
  fields?: Record<string, string>
  /** Gives what there is to say about it. */
  run: (mall: Mall, fields: Record<string, string>) => unknown
}>
