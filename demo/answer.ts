import type { IncomingHttpHeaders } from 'node:http'
import type { Mall } from './mall'
import type { Member, SellerSession } from './records'

/** Request handlers by method and path, such as 'GET v3/goods/front/goods/list'. 'ANY …' handles every method. */
export type Endpoints = Record<string, Handler>

/** Returns the `data` of a successful response. */
type Handler = (context: Context) => unknown

export interface Context {
  mall: Mall
  /** Fields of the query and the body, in the same form for every content type: all values are text, lists are joined by ",". */
  data: Record<string, string>
  /** The parsed JSON body, if there is one. */
  json: unknown
  files: UploadedFile[]
  headers: IncomingHttpHeaders
  /** The server's address as the client uses it, such as "http://localhost:5173". */
  origin: string
  now: number
  /** The logged-in member. Without a valid token, reading this property ends the request with state 266. */
  readonly member: Member
  /** Like `member`, but undefined for guests. */
  readonly visitor?: Member
  /** The logged-in seller. Without a valid token, reading this property ends the request with state 266. */
  readonly seller: SellerSession
}

export interface UploadedFile { field: string, name: string, type: string, content: Buffer }

/** An error response: any state except 200. */
export class Refusal extends Error {
  constructor(readonly msg: string, readonly state: number, readonly data?: unknown) {
    super(msg)
  }
}

/** Ends the request with an error response. With state 255, the app shows `msg` to the user. The meaning of other states depends on the endpoint. */
export function refuse(msg: string, state = 255, data?: unknown): never {
  throw new Refusal(msg, state, data)
}

class Told {
  constructor(readonly msg: string, readonly data: unknown) {}
}
/** A successful response with its own message: `return told('已提交，请等待审核')`. */
export const told = (msg: string, data?: unknown) => new Told(msg, data)

/** A response that isn't wrapped in { state, msg, data }: a picture, or the data of another service. */
class Plain {
  constructor(readonly body: string | Buffer, readonly type: string, readonly status: number) {}
}
export const plain = (body: unknown, type = 'application/json', status = 200) =>
  new Plain(typeof body === 'string' || Buffer.isBuffer(body) ? body : JSON.stringify(body), type, status)

/** Returns the requested page of a list. `row` converts a record to the format of the response. */
export const paged = <T, Row = T>(list: T[], data: Record<string, string>, row: (record: T) => Row = (record) => record as unknown as Row) => {
  const current = Number(data.current) || 1
  const pageSize = Number(data.pageSize) || 10
  const rows = list.slice((current - 1) * pageSize, current * pageSize)
  return { list: rows.map((record) => row(record)), pagination: { current, pageSize, total: list.length } }
}

const emptied = (data: unknown, nulls: Mall['nulls']) =>
  nulls === 'data' ? null : nulls ? JSON.parse(JSON.stringify(data ?? null, (_, value) => Array.isArray(value) ? null : value)) : data

/** Runs a handler and turns its result or error into a response. */
export const answerOf = async (handler: Handler, context: Context): Promise<Plain> => {
  try {
    const result = await handler(context)
    if (result instanceof Plain) return result
    const { msg, data } = result instanceof Told ? result : { msg: '操作成功', data: result }
    return plain({ state: 200, msg, data: emptied(data, context.mall.nulls) })
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    const { state, msg, data } = error
    return plain({ state, msg, data })
  }
}
