import type { IncomingHttpHeaders } from 'node:http'
import type { Mall } from './mall'
import type { Member, SellerSession } from './records'

/** What the mall answers to: 'GET v3/goods/front/goods/list', or 'ANY …' for every method. */
export type Endpoints = Record<string, Handler>

/** Gives the `data` of a good answer. */
type Handler = (context: Context) => unknown

export interface Context {
  mall: Mall
  /** Query and body together. Everything is text, lists are joined by ",", whatever way it was sent. */
  data: Record<string, string>
  /** A JSON body as it came. */
  json: unknown
  files: UploadedFile[]
  headers: IncomingHttpHeaders
  /** The address that the caller knows the mall by, such as "http://localhost:5173". */
  origin: string
  now: number
  /** The member whose token came. Without a living one the call ends with 266. */
  readonly member: Member
  /** The same for what guests may ask too. */
  readonly visitor?: Member
  /** The seller whose token came, else 266. */
  readonly seller: SellerSession
}

export interface UploadedFile { field: string, name: string, type: string, content: Buffer }

/** Any answer but 200. */
export class Refusal extends Error {
  constructor(readonly msg: string, readonly state: number, readonly data?: unknown) {
    super(msg)
  }
}

/** Ends the call: 255 shows the text, the other states mean what the endpoint's page makes of them. */
export function refuse(msg: string, state = 255, data?: unknown): never {
  throw new Refusal(msg, state, data)
}

class Told {
  constructor(readonly msg: string, readonly data: unknown) {}
}
/** A good answer with a text of its own: `return told('已提交，请等待审核')`. */
export const told = (msg: string, data?: unknown) => new Told(msg, data)

/** An answer that is no { state, msg, data }: a picture, or another service's record. */
class Plain {
  constructor(readonly body: string | Buffer, readonly type: string, readonly status: number) {}
}
export const plain = (body: unknown, type = 'application/json', status = 200) =>
  new Plain(typeof body === 'string' || Buffer.isBuffer(body) ? body : JSON.stringify(body), type, status)

/** The page of a list that the app asks for; `row` makes the app's row of a record. */
export const paged = <T, Row = T>(list: T[], data: Record<string, string>, row: (record: T) => Row = (record) => record as unknown as Row) => {
  const current = Number(data.current) || 1
  const pageSize = Number(data.pageSize) || 10
  const rows = list.slice((current - 1) * pageSize, current * pageSize)
  return { list: rows.map((record) => row(record)), pagination: { current, pageSize, total: list.length } }
}

const emptied = (data: unknown, nulls: Mall['nulls']) =>
  nulls === 'data' ? null : nulls ? JSON.parse(JSON.stringify(data ?? null, (_, value) => Array.isArray(value) ? null : value)) : data

/** Runs a handler to the body that the app receives. */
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
