import type { Server } from 'socket.io'

/**
 * The whole state of the demo server. Each area declares its own fields in its file:
 *
 *     declare module '../mall' {
 *       interface Mall { gifts: Gift[] }
 *     }
 *     export const seed = (mall: Mall) => void (mall.gifts = […])
 */
export interface Mall {
  clock: { now(): number, advance(ms: number): void }
  /** The last 500 API requests that the server has received, the newest last. */
  requests: SeenRequest[]
  /** Requests that failed or that no area handles. The list must be empty at the end of a browser test. */
  unanswered: string[]
  /** Socket server of the chat and the live rooms. */
  io: Server
  /** Plans a fault for the next request to a path: `mall.next('orderPay/doPay', { drop: true })`. */
  next(path: string, trouble: Trouble): void
  troubles: (Trouble & { path: string })[]
  /** Makes the server send null in place of every list, or of all `data`. Real servers send null for empty values. */
  nulls?: 'lists' | 'data'
  /** Restores the initial state and logs everybody out. */
  reset(): void
}

interface SeenRequest {
  method: string
  path: string
  data: Record<string, string>
  headers: Record<string, unknown>
  time: number
}

/** A fault that a test sets for one request. With a `state`, the server refuses the request. Otherwise it carries out the request, but responds late or not at all. */
interface Trouble {
  state?: number
  msg?: string
  /** Delay of the response in milliseconds. */
  late?: number
  /** The connection breaks before the response. */
  drop?: boolean
  /** Carries the request out twice and sends the second response, as if the phone had repeated the request by itself. */
  twice?: boolean
  /** Limits the fault to requests with these fields. */
  data?: Record<string, string>
}

/** Returns the fault planned for this request and removes it from the list. */
export const troubleOf = ({ troubles }: Mall, path: string, data: Record<string, string>) => {
  const index = troubles.findIndex((trouble) =>
    path.endsWith(trouble.path) && Object.entries(trouble.data ?? {}).every(([name, value]) => data[name] === value))
  return index < 0 ? undefined : troubles.splice(index, 1)[0]
}

/**
 * Events that the app's user can't cause, such as a seller who ships an order. Tests call `demo.act('ship', { orderSn })`,
 * testers use the page "/demo".
 */
export type Actions = Record<string, {
  label: string
  /** The action's fields with their default values. */
  fields?: Record<string, string>
  /** Returns the result that the page "/demo" shows. */
  run: (mall: Mall, fields: Record<string, string>) => unknown
}>
