import config from '@/config'
import { hideLoading, http, networkType, storage, type Fields } from '@/shell'
import { useStore, type Role } from '@/store'
import type { Answer } from './answer'
import { getCurLanguage as L } from './base/language'
import { afterRefresh, isLogin, isLogout, pathOf } from './callRules'
import { showOfflinePage } from './offline'
import { getModuleToken } from './role'
import { captureSession, expireSession, getTerminalSource, isSameSession, needsRefresh, refreshSession, type SessionSnapshot } from './session'
import { withoutNulls } from './withoutNulls'

export type { Paged, PageQuery, Pagination } from '@/api/paged'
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
  /** The answer comes with its nulls. By itself they are absent, or empty lists: see `withoutNulls`. */
  keepNulls?: true
  /** Whether a success may come without data. By itself only a POST's: a question is then not answered, unless it asks for a page of a list. */
  mayBeEmpty?: boolean
  /** Whose token it carries. By itself that of the open page: a seller's, or a member's. */
  role?: Role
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
}

/**
 * The one road to the mall. Every state reaches the caller; only a lost connection rejects.
 * A call belongs to the login that it began in, and is sent twice at most.
 */
export function request(options: RequestOptions & { responseType: 'arraybuffer' }): Promise<ArrayBuffer | Answer>
export function request<T = unknown>(options: RequestOptions & { mayBeEmpty: true }): Promise<Answer<T | undefined>>
export function request<T = unknown>(options: RequestOptions): Promise<Answer<T>>
export async function request(options: RequestOptions): Promise<unknown> {
  checkNetworkSoon()
  const call: Call = { ...options, data: { ...options.data }, header: headerOf(options) }
  const path = pathOf(call.url)
  if (call.withoutToken !== undefined || isLogin(path)) return send({ ...call, header: withoutToken(call.header) })

  const { role } = options.role ? { role: options.role } : await getModuleToken(useStore())
  const canRefresh = !isLogout(path)
  const begun = captureSession(role)
  if (canRefresh && needsRefresh(begun)) {
    const refreshed = await refreshSession(begun)
    if (refreshed.state !== 200) return refreshed
  }
  if (!isSameSession(begun)) return sessionChanged()

  const session = captureSession(role)
  const answer = await send(withToken(call, session))
  const isRefused = answer.state === 266 && canRefresh && Boolean(session.access_token || session.refresh_token)
  return isRefused && isSameSession(session) ? recover(call, session, answer) : answer
}

/** The same for an endpoint that answers with a list alone: nothing stands for an empty one. */
export const requestList = async <Row>(options: RequestOptions): Promise<Answer<Row[]>> => {
  const answer = await request<Row[]>({ ...options, mayBeEmpty: true })
  return answer.state === 200 ? { ...answer, data: answer.data ?? [] } : answer as Answer<Row[]>
}

/** The mall took the token for dead: gets a new one, then goes on as far as the call allows it. */
const recover = async (call: Call, session: SessionSnapshot, refusal: Answer): Promise<Answer> => {
  const refreshed = await refreshSession(session)
  if (refreshed.state !== 200) return refreshed as Answer
  if (!isSameSession(session)) return refusal

  const next = afterRefresh(call)
  if (next === 'payInfo') return lookUpPayment(call, captureSession(session.role))
  if (next === 'stop') return answerOf(255, L('登录已恢复，请先确认操作结果后再操作'), { authRetrySkipped: true })
  if (next === 'ask') {
    const permission = await call.beforeAuthRetry!()
    if (permission !== true) return permission || answerOf(255, L('请先确认操作结果后再操作'), { authRetrySkipped: true })
  }
  return isSameSession(session) ? resend(call, captureSession(session.role)) : sessionChanged()
}

/** The second and last time. */
const resend = async (call: Call, session: SessionSnapshot) => {
  const answer = await send(withToken(call, session))
  if (answer.state === 266) expireSession(session)
  return answer
}

/** In place of paying again: reads what became of the payment. */
const lookUpPayment = async ({ data: { paySn } }: Call, session: SessionSnapshot) => {
  const lookup = { url: 'v3/business/front/orderPay/payInfo', data: { paySn, payFrom: 1 }, header: headerOf({}) }
  const payInfo = await exchange(withToken(lookup, session))
  if (!isSameSession(session)) return sessionChanged()
  if (payInfo?.state === 266) expireSession(session)
  return answerOf(payInfo?.state === 266 ? 266 : 255, payInfo?.msg || L('登录已恢复，请确认订单状态'), {
    authRetrySkipped: true,
    authPayInfo: payInfo ?? answerOf(255, L('订单状态查询失败，请稍后重试')),
  })
}

/** An answer of the app's own. */
const answerOf = (state: number, msg: string, more?: Partial<Answer>) => ({ state, msg, ...more }) as Answer
const sessionChanged = () => answerOf(266, L('登录状态已变化，请重试'))

const send = async (call: Call) => await exchange(call) ?? answerOf(255, L('网络异常，请稍后重试'), { isLost: true })

/** Nothing when nothing was answered: no record came, since something between phone and mall has spoken in its place, or an empty one. */
const exchange = async (call: Call): Promise<Answer | undefined> => {
  const { data: answer } = await http<Answer | string | null>({ ...call, url: config.apiUrl + call.url })
  if (!answer || typeof answer !== 'object') return undefined
  if (!call.keepNulls) withoutNulls(answer)
  if (answer.state === 200 && answer.data === undefined && !(call.mayBeEmpty ?? call.method)) {
    const { current, pageSize } = call.data
    if (!current) return undefined
    answer.data = { list: [], pagination: { current, pageSize, total: 0 } }
  }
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

const withToken = (call: Call, { access_token }: SessionSnapshot): Call =>
  access_token ? { ...call, header: { ...withoutToken(call.header), Authorization: `Bearer ${access_token}` } } : call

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
