import config from '@/config'
import { hideLoading, http, networkType, storage, TransportError, uploadFile, type Fields, type Upload } from '@/shell'
import { useStore, type Role } from '@/store'
import type { Answer } from './answer'
import { readJson } from './attempt'
import { L } from './base/language'
import { afterRefresh, isLoginCall, isLogout, pathOf } from './callRules'
import { pause } from './common/taps'
import { showOfflinePage } from './offline'
import { getModuleToken } from './role'
import { captureSession, expireSession, getTerminalSource, isSameSession, needsRefresh, refreshSession, sessionChanged, type SessionSnapshot } from './session'
import { tidy } from './tidy'

export type { Answer } from './answer'

/** A field whose null tells something else than its absence. To receive one, a call says `keepNulls`. */
export type TellingNull<Value> = Value | null

export interface RequestOptions {
  /** Under the mall's address, such as "v3/business/front/cart/add". */
  url: string
  method?: string
  /** The query of a GET, else the body: a form, or JSON when `header` says so. */
  data?: object
  /** Replaces the usual header whole. */
  header?: Record<string, string>
  responseType?: 'arraybuffer'
  /** The answer comes with its nulls. By itself they are absent, or empty lists: see `tidy`. */
  keepNulls?: true
  /** Whether a success may come without data. By itself only that of a call that names its method: a question is then not answered, unless it asks for a list's rows. */
  mayBeEmpty?: boolean
  /** What a success without data means, such as an empty list. */
  nothing?: unknown
  /** Whose token it carries. By itself that of the open page: a seller's, or a member's. */
  role?: Role
  /** What the body says of the login, too: read anew whenever the tokens were renewed. */
  proof?: (session: SessionSnapshot) => object
  /** Goes without a token, whoever is logged in. */
  withoutToken?: true
  /** False: never sent a second time. */
  authRetry?: false
  /** Asked before the call is sent again with a new token; anything but true is the call's answer. */
  beforeAuthRetry?: () => Promise<boolean | Answer>
}

interface Call extends Omit<RequestOptions, 'data' | 'header'> {
  data: Fields & { paySn?: unknown, current?: unknown, pageSize?: unknown }
  header: Record<string, string | number>
  isDeed: boolean
}

/** What the mall is asked, by GET unless it is told otherwise. A question that gets no answer is asked again by itself. */
export function ask(options: RequestOptions & { responseType: 'arraybuffer' }): Promise<ArrayBuffer | Answer>
export function ask<T = unknown>(options: RequestOptions & { mayBeEmpty: true }): Promise<Answer<T | undefined>>
export function ask<T = unknown>(options: RequestOptions): Promise<Answer<T>>
export function ask(options: RequestOptions): Promise<unknown> {
  return request(options, false)
}

/** The same for an endpoint that answers with a list alone. */
export const askList = <Row>(options: RequestOptions) => ask<Row[]>({ ...options, nothing: [] })

/**
 * What the mall is told to do, by POST unless it is told otherwise: whatever changes, sends, uses up or counts something.
 * Goes out once: whoever calls it finds out what became of a lost one, as `useOnce` does.
 */
export const act = <T = unknown>(options: RequestOptions) => request({ method: 'POST', ...options }, true) as Promise<Answer<T>>

/**
 * The road to the mall. Every state reaches the caller; where the mall hasn't answered, the call rejects with a `TransportError`.
 * A call belongs to the login that it began in.
 */
const request = async (options: RequestOptions, isDeed: boolean): Promise<unknown> => {
  checkNetworkSoon()
  const call: Call = { ...options, data: { ...options.data }, header: headerOf(options), isDeed }
  const path = pathOf(call.url)
  if (call.withoutToken !== undefined || isLoginCall(path)) return send({ ...call, header: withoutToken(call.header) })

  const canRefresh = !isLogout(path)
  const session = await freshSession(options.role, canRefresh)
  if ('state' in session) return withoutLogin(call, session)
  const answer = await send(withToken(call, session), session)
  const isRefused = answer.state === 266 && canRefresh && Boolean(session.access_token || session.refresh_token)
  return isRefused && isSameSession(session) ? recover(call, session, answer) : answer
}

/** The login that a call goes with, its tokens renewed when they are old; or the answer that tells why there is none. */
const freshSession = async (role?: Role, canRefresh = true): Promise<SessionSnapshot | Answer> => {
  role ??= (await getModuleToken(useStore())).role
  const begun = captureSession(role)
  if (canRefresh && needsRefresh(begun)) {
    const refreshed = await refreshSession(begun)
    if (refreshed.state !== 200) return refreshed as Answer
  }
  return isSameSession(begun) ? captureSession(role) : sessionChanged()
}

/**
 * Sends a file with a login that still counts. What comes is the server's own record, which need not be an `Answer`.
 * `token` puts the login where this server looks for it.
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
    const isRefused = answer.state === 266 && isSameSession(session)
    if (!isRefused || isSecond || (await refreshSession(session)).state !== 200) return answer
  }
}

/** The mall took the token for dead: gets a new one, then goes on as far as the call allows it. */
const recover = async (call: Call, session: SessionSnapshot, refusal: Answer): Promise<Answer> => {
  const refreshed = await refreshSession(session)
  if (refreshed.state !== 200) return withoutLogin(call, refreshed as Answer)
  if (!isSameSession(session)) return withoutLogin(call, refusal)

  const next = afterRefresh(call)
  if (next === 'payInfo') return lookUpPayment(call, captureSession(session.role))
  if (next === 'stop') return answerOf(255, L('登录已恢复，请先确认操作结果后再操作'), { authRetrySkipped: true })
  if (next === 'ask') {
    const permission = await call.beforeAuthRetry!()
    if (permission !== true) return permission || answerOf(255, L('请先确认操作结果后再操作'), { authRetrySkipped: true })
  }
  return isSameSession(session) ? resend(call, captureSession(session.role)) : withoutLogin(call, sessionChanged())
}

/** What became of the login is no answer of the mall's to a question: "no" would be taken for "closed" or "not delivered here". */
const withoutLogin = ({ isDeed }: Call, answer: Answer): Answer => {
  if (isDeed) return answer
  throw new TransportError('request:fail login', answer.msg)
}

/** The second and last time. */
const resend = async (call: Call, session: SessionSnapshot) => {
  const answer = await send(withToken(call, session), session)
  if (answer.state !== 266) return answer
  expireSession(session, answer.msg)
  return withoutLogin(call, answer)
}

/** In place of paying again: reads what became of the payment. */
const lookUpPayment = async ({ data: { paySn } }: Call, session: SessionSnapshot) => {
  const lookup = { url: 'v3/business/front/orderPay/payInfo', data: { paySn, payFrom: 1 }, header: headerOf({}), isDeed: false }
  const payInfo = await send(withToken(lookup, session), session).catch(() => undefined)
  if (!isSameSession(session)) return sessionChanged()
  if (payInfo?.state === 266) expireSession(session)
  return answerOf(payInfo?.state === 266 ? 266 : 255, payInfo?.msg || L('登录已恢复，请确认订单状态'), {
    authRetrySkipped: true,
    authPayInfo: payInfo ?? answerOf(255, L('订单状态查询失败，请稍后重试')),
  })
}

/** An answer of the app's own. */
const answerOf = (state: number, msg: string, more?: Partial<Answer>) => ({ state, msg, ...more }) as Answer

/** How long to wait, in ms, before a question is asked again. */
const pauses = [500, 2500]
/** So long may a call take, all its tries together. */
const patience = 20_000

/** A question may be asked again as long as the same login counts and the phone has a network. */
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

/** What a success without data means. Where something was asked for that must be there, nothing was answered. */
const nothingOf = ({ nothing, mayBeEmpty, method, data: { current, pageSize } }: Call) => {
  if (nothing !== undefined || (mayBeEmpty ?? method)) return nothing
  if (!current && !pageSize) throw new TransportError('request:fail empty answer')
  return { list: [], pagination: { current, pageSize, total: 0 } }
}

/** Nothing was answered when no record came, since something between phone and mall has spoken in its place, or an empty one. */
const exchange = async (call: Call, timeout?: number): Promise<Answer> => {
  const { data: answer } = await http<Answer | string | null>({ ...call, timeout, url: config.apiUrl + call.url })
  // Where it shows lives, the mall may say `code` in place of `state`.
  const isAnswer = answer && typeof answer === 'object' && (call.responseType || 'state' in answer || (answer as { code?: number }).code === 200)
  if (!isAnswer) throw new TransportError('request:fail no answer')
  tidy(answer, call.keepNulls)
  if (answer.state === 200 && answer.data === undefined) answer.data = nothingOf(call)
  if (answer.state !== 270) return answer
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

/** One look for a burst of calls, a second after the last of them. */
const checkNetworkSoon = () => {
  clearTimeout(networkCheck)
  networkCheck = setTimeout(() => void checkNetwork(), 1000)
}

const checkNetwork = async () => {
  // The page guard has just dealt with it.
  if (storage.get('configRoue')) return storage.remove('configRoue')
  if (await networkType().catch(() => undefined) !== 'none') return
  hideLoading()
  storage.remove('netNetworkFlag')
  showOfflinePage()
}
