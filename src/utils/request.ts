import { AnswerState } from '@/api/codes/answer'
import config from '@/config'
import { http, networkType, storage, TransportError, uploadFile, type Fields, type Upload } from '@/shell'
import { useStore, type Role } from '@/store'
import type { Answer } from './answer'
import { readJson } from './attempt'
import { L } from './base/language'
import { afterRefresh, isLoginCall, isLogout, isSellerCall, pathOf } from './callRules'
import { pause } from './common/taps'
import { isOffline } from './offline'
import { getModuleToken } from './role'
import { captureSession, expireSession, getTerminalSource, isSameSession, needsRefresh, refreshSession, sessionChanged, type SessionSnapshot } from './session'
import { tidy } from './tidy'

export type { Answer } from './answer'

/** Type of a field in which null has a meaning of its own. By default, nulls are removed from responses; `keepNulls` keeps them. */
export type TellingNull<Value> = Value | null

export interface RequestOptions {
  /** Path below the server's URL, such as "v3/business/front/cart/add". */
  url: string
  method?: string
  /** GET requests send it as the query. All other requests send it in the body: as a form, or as JSON if `header` sets that content type. */
  data?: object
  /** Replaces the default headers. */
  header?: Record<string, string>
  responseType?: 'arraybuffer'
  /** Keeps the response's nulls. By default they become undefined or empty lists: see `tidy`. */
  keepNulls?: true
  /**
   * Whether a successful response may lack data; by default only if `method` is set.
   * Otherwise missing data is an error, or an empty page for a paged list.
   */
  mayBeEmpty?: boolean
  /** The data to use when a successful response has none, such as an empty list. */
  nothing?: unknown
  /** The role whose token is sent. By default the seller's on sellers' pages and for the sellers' API, and the member's for all else. */
  role?: Role
  /** Returns fields to add to the body, such as a token that proves who the user is. Called again after the tokens were renewed. */
  proof?: (session: SessionSnapshot) => object
  /** Sends no token, even if a user is logged in. */
  withoutToken?: true
  /** False: the request isn't sent again with a new token. */
  authRetry?: false
  /** Asks whether the request may be sent again with a new token. If not, resolves to false, or to an `Answer` that is returned in place of the response. */
  beforeAuthRetry?: () => Promise<boolean | Answer>
}

interface Call extends Omit<RequestOptions, 'data' | 'header'> {
  data: Fields & { paySn?: unknown, current?: unknown, pageSize?: unknown }
  header: Record<string, string | number>
  isDeed: boolean
}

/** Sends a request that only reads, by GET unless `method` is set. If no response arrives, it is repeated automatically. */
export function ask(options: RequestOptions & { responseType: 'arraybuffer' }): Promise<ArrayBuffer | Answer>
export function ask<T = unknown>(options: RequestOptions & { mayBeEmpty: true }): Promise<Answer<T | undefined>>
export function ask<T = unknown>(options: RequestOptions): Promise<Answer<T>>
export function ask(options: RequestOptions): Promise<unknown> {
  return request(options, false)
}

/** Like `ask`, for an endpoint whose data is a list. */
export const askList = <Row>(options: RequestOptions) => ask<Row[]>({ ...options, nothing: [] })

/**
 * Sends a request that changes, sends, uses up or counts something, by POST unless `method` is set.
 * If no response arrives, it isn't repeated: the caller has to find out whether it was carried out, as `useOnce` does.
 */
export const act = <T = unknown>(options: RequestOptions) => request({ method: 'POST', ...options }, true) as Promise<Answer<T>>

/**
 * Sends a request with the user's token. The caller gets every response, whatever its `state`; if none arrives, the promise rejects with
 * a `TransportError`. A request is never continued under another login than the one it began with.
 */
const request = async (options: RequestOptions, isDeed: boolean): Promise<unknown> => {
  checkNetworkSoon()
  const call: Call = { ...options, data: { ...options.data }, header: headerOf(options), isDeed }
  const path = pathOf(call.url)
  if (call.withoutToken !== undefined || isLoginCall(path)) return send({ ...call, header: withoutToken(call.header) })

  const canRefresh = !isLogout(path)
  // A seller can open buyers' pages, such as that of a notification, while the sellers' page below still sends requests.
  const role = isSellerCall(path) && useStore().isSeller ? 'vendor' : options.role
  const session = await freshSession(role, canRefresh)
  if ('state' in session) return withoutLogin(call, session)
  const answer = await send(withToken(call, session), session)
  const isRefused = answer.state === AnswerState.LoginEnded && canRefresh && Boolean(session.access_token || session.refresh_token)
  return isRefused && isSameSession(session) ? recover(call, session, answer) : answer
}

/** The login for a request, with its tokens renewed if they are old; an error response if there is no valid login. */
const freshSession = async (role?: Role, canRefresh = true): Promise<SessionSnapshot | Answer> => {
  role ??= getModuleToken(useStore()).role
  const begun = captureSession(role)
  if (canRefresh && needsRefresh(begun)) {
    const refreshed = await refreshSession(begun)
    if (refreshed.state !== 200) return refreshed as Answer
  }
  return isSameSession(begun) ? captureSession(role) : sessionChanged()
}

/**
 * Uploads a file with a valid login. The result is the server's own record, which need not be an `Answer`.
 * `token` puts the access token where the upload server expects it.
 */
export const upload = async <T = Answer>(
  role: Role,
  file: Upload,
  token = (value: string): Partial<Upload> => ({ header: { Authorization: `Bearer ${value}` } }),
): Promise<T> => {
  for (let isSecond = false; ; isSecond = true) {
    const session = await freshSession(role)
    if ('state' in session) return session as T
    const { data } = await uploadFile({ ...file, ...token(session.access_token ?? '') })
    const answer = readJson<T & { state?: unknown }>(data)
    if (!answer || typeof answer !== 'object') throw new TransportError('uploadFile:fail')
    const isRefused = answer.state === AnswerState.LoginEnded && isSameSession(session)
    if (!isRefused || isSecond || (await refreshSession(session)).state !== 200) return answer
  }
}

/** Gets a new token after the server has refused the old one. `afterRefresh` then decides whether the request is sent again. */
const recover = async (call: Call, session: SessionSnapshot, refusal: Answer): Promise<Answer> => {
  const refreshed = await refreshSession(session)
  if (refreshed.state !== 200) return withoutLogin(call, refreshed as Answer)
  if (!isSameSession(session)) return withoutLogin(call, refusal)

  const next = afterRefresh(call)
  if (next === 'payInfo') return lookUpPayment(call, captureSession(session.role))
  if (next === 'stop') return answerOf(AnswerState.Refused, L('登录已恢复，请先确认操作结果后再操作'), { authRetrySkipped: true })
  if (next === 'ask') {
    const permission = await call.beforeAuthRetry!()
    if (permission !== true) return permission || answerOf(AnswerState.Refused, L('请先确认操作结果后再操作'), { authRetrySkipped: true })
  }
  return isSameSession(session) ? resend(call, captureSession(session.role)) : withoutLogin(call, sessionChanged())
}

/** `act` returns a login error as a response. `ask` rejects: its callers could mistake the error for "closed" or "not delivered here". */
const withoutLogin = ({ isDeed }: Call, answer: Answer): Answer => {
  if (isDeed) return answer
  throw new TransportError('request:fail login', answer.msg)
}

/** Sends a request for the second and last time. */
const resend = async (call: Call, session: SessionSnapshot) => {
  const answer = await send(withToken(call, session), session)
  if (answer.state !== AnswerState.LoginEnded) return answer
  expireSession(session, answer.msg)
  return withoutLogin(call, answer)
}

/** Looks up a payment's state instead of sending the payment again. */
const lookUpPayment = async ({ data: { paySn } }: Call, session: SessionSnapshot) => {
  const lookup = { url: 'v3/business/front/orderPay/payInfo', data: { paySn, payFrom: 1 }, header: headerOf({}), isDeed: false }
  const payInfo = await send(withToken(lookup, session), session).catch(() => undefined)
  if (!isSameSession(session)) return sessionChanged()
  if (payInfo?.state === AnswerState.LoginEnded) expireSession(session)
  return answerOf(payInfo?.state === AnswerState.LoginEnded ? AnswerState.LoginEnded : AnswerState.Refused, payInfo?.msg || L('登录已恢复，请确认订单状态'), {
    authRetrySkipped: true,
    authPayInfo: payInfo ?? answerOf(AnswerState.Refused, L('订单状态查询失败，请稍后重试')),
  })
}

/** A response that the app creates itself. */
const answerOf = (state: number, msg: string, more?: Partial<Answer>) => ({ state, msg, ...more }) as Answer

/** Pauses in ms before an `ask` request is repeated. */
const pauses = [500, 2500]
/** In ms: the longest time for a request, all attempts together. */
const patience = 20_000

/** Sends a request. Requests of `ask` are repeated after a lost connection, as long as the login is the same and the phone has a network. */
const send = async (call: Call, session?: SessionSnapshot): Promise<Answer> => {
  const end = Date.now() + patience
  for (const wait of call.isDeed ? [] : pauses) {
    try {
      return await exchange(call, end - Date.now())
    } catch (error) {
      const isInTime = Date.now() + wait < end
      if (!(error instanceof TransportError) || !isInTime || await networkType().catch(() => undefined) === 'none') throw error
      await pause(wait)
      if (session && !isSameSession(session)) throw error
    }
  }
  return exchange(call, end - Date.now())
}

/** The data for a successful response that has none. Throws if the request needs data. */
const nothingOf = ({ nothing, mayBeEmpty, method, data: { current, pageSize } }: Call) => {
  if (nothing !== undefined || (mayBeEmpty ?? method)) return nothing
  if (!current && !pageSize) throw new TransportError('request:fail empty answer')
  return { list: [], pagination: { current, pageSize, total: 0 } }
}

/** Sends a request once. A body that isn't in the server's format counts as a lost response: it may come from a proxy. */
const exchange = async (call: Call, timeout?: number): Promise<Answer> => {
  const { data: answer } = await http<Answer | string | null>({ ...call, timeout, url: config.apiUrl + call.url })
  // Endpoints of live rooms may send `code` in place of `state`.
  const isAnswer = answer && typeof answer === 'object' && (call.responseType || 'state' in answer || (answer as { code?: number }).code === 200)
  if (!isAnswer) throw new TransportError('request:fail no answer')
  tidy(answer, call.keepNulls)
  if (answer.state === 200 && answer.data === undefined) answer.data = nothingOf(call)
  if (answer.state !== AnswerState.BannedWords) return answer
  return { ...answer, msg: L('操作失败，输入的文本包含敏感信息') + (answer.msg ?? '') + L('，请修改后重新操作') }
}

const formHeader = () => ({ 'Content-Type': 'application/x-www-form-urlencoded', 'Language': config.curLang })

const headerOf = ({ responseType, header = formHeader() }: Partial<RequestOptions>) => ({
  ...responseType ? { Language: config.curLang } : header,
  'Terminal-Source': getTerminalSource(),
})

const withoutToken = (header: Call['header']) =>
  Object.fromEntries(Object.entries(header).filter(([name]) => name.toLowerCase() !== 'authorization'))

const withToken = (call: Call, session: SessionSnapshot): Call => ({
  ...call,
  data: { ...call.data, ...call.proof?.(session) },
  header: session.access_token ? { ...withoutToken(call.header), Authorization: `Bearer ${session.access_token}` } : call.header,
})

let networkCheck: ReturnType<typeof setTimeout> | undefined

/** Checks the network one second after the last of several requests. */
const checkNetworkSoon = () => {
  clearTimeout(networkCheck)
  networkCheck = setTimeout(() => void checkNetwork(), 1000)
}

const checkNetwork = async () => {
  // `detectNetWork` has just noticed the lost network, and opens the offline page itself if necessary.
  if (storage.get('configRoue')) storage.remove('configRoue')
  else await isOffline()
}
