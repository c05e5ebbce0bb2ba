import config from '@/config'
import { currentRoute, hideLoading, http, networkType, openPage, storage, type Fields } from '@/shell'
import { useStore } from '@/store'
import { afterRefresh, isLogin, isLogout, pathOf } from './callRules'
import { getModuleToken } from './role'
import { captureSession, expireSession, getTerminalSource, isSameSession, needsRefresh, refreshSession, type SessionSnapshot } from './session'

export type { Paged, PageQuery, Pagination } from '@/api/paged'

/** What the mall answers. `state` 200 is a success; with the others `msg` is the text for the user. */
export interface Answer<T = unknown> {
  state: number
  msg: string
  data: T
  /** The login was renewed under this call, and it was not sent again. */
  authRetrySkipped?: true
  /** In place of sending a payment again: what became of it. */
  authPayInfo?: Answer
}

export interface RequestOptions {
  /** Under the mall's address, such as "v3/business/front/cart/add". */
  url: string
  method?: string
  /** The query of a GET, else the body: a form, or JSON when `header` says so. */
  data?: object
  /** Replaces the usual header whole. */
  header?: Record<string, string>
  responseType?: 'arraybuffer'
  /** Goes without a token, whoever is logged in. */
  withoutToken?: true
  /** False: never sent a second time. */
  authRetry?: false
  /** Asked before the call is sent again with a new token; anything but true is the call's answer. */
  beforeAuthRetry?: () => Promise<boolean | Answer>
}

interface Call extends Pick<RequestOptions, 'method' | 'responseType'> {
  url: string
  data: Fields & { paySn?: unknown }
  header: Record<string, string | number>
}

const offlinePage = '/standard/netNetwork/netNetwork'
let networkCheck: ReturnType<typeof setTimeout> | undefined

const checkNetwork = async () => {
  // The page guard has just dealt with it.
  if (storage.get('configRoue')) return storage.remove('configRoue')
  const type = await networkType().catch(() => undefined)
  if (type !== 'none' || currentRoute()?.path === offlinePage) return
  hideLoading()
  storage.remove('netNetworkFlag')
  openPage(offlinePage)
}

/** One look for a burst of calls, a second after the last of them. */
const checkNetworkSoon = () => {
  clearTimeout(networkCheck)
  networkCheck = setTimeout(() => void checkNetwork(), 1000)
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

const refuse = (state: number, msg: string, more?: Partial<Answer>) => ({ state, msg, ...more }) as Answer
const sessionChanged = () => refuse(266, '登录状态已变化，请重试')

/** Nothing when no record came: something between phone and mall has answered in its place. */
const exchange = async (call: Call): Promise<Answer | undefined> => {
  const { data: answer } = await http<Answer | string | null>({ ...call, url: config.apiUrl + call.url })
  if (!answer || typeof answer !== 'object') return undefined
  if (answer.state !== 270) return answer
  return { ...answer, msg: `操作失败，输入的文本包含敏感信息${answer.msg}，请修改后重新操作` }
}

const send = async (call: Call) => await exchange(call) ?? refuse(255, '网络异常，请稍后重试')

/** In place of paying again: reads what became of the payment. */
const lookUpPayment = async ({ data: { paySn } }: Call, session: SessionSnapshot) => {
  const lookup = { url: 'v3/business/front/orderPay/payInfo', data: { paySn, payFrom: 1 }, header: headerOf({}) }
  const answer = await exchange(withToken(lookup, session))
  if (!isSameSession(session)) return sessionChanged()
  if (answer?.state === 266) expireSession(session)
  return refuse(answer?.state === 266 ? 266 : 255, answer?.msg || '登录已恢复，请确认订单状态', {
    authRetrySkipped: true,
    authPayInfo: answer ?? refuse(255, '订单状态查询失败，请稍后重试'),
  })
}

/** The second and last time. */
const resend = async (call: Call, session: SessionSnapshot) => {
  const answer = await send(withToken(call, session))
  if (answer.state === 266) expireSession(session)
  return answer
}

/** The server took the token for dead: gets a new one, then goes on as far as the call allows it. */
const recover = async (call: Call, options: RequestOptions, session: SessionSnapshot, refusal: Answer): Promise<Answer> => {
  const refreshed = await refreshSession(session)
  if (refreshed.state !== 200) return refreshed as Answer
  if (!isSameSession(session)) return refusal

  const next = afterRefresh({ ...options, ...call })
  if (next === 'payInfo') return lookUpPayment(call, captureSession(session.role))
  if (next === 'stop') return refuse(255, '登录已恢复，请先确认操作结果后再操作', { authRetrySkipped: true })
  if (next === 'ask') {
    const permission = await options.beforeAuthRetry!()
    if (permission !== true) return permission || refuse(255, '请先确认操作结果后再操作', { authRetrySkipped: true })
  }
  return isSameSession(session) ? resend(call, captureSession(session.role)) : sessionChanged()
}

/**
 * The one road to the mall. Every state reaches the caller; only a lost connection rejects.
 * A call belongs to the login that it began in, and is sent twice at most.
 */
export function request(options: RequestOptions & { responseType: 'arraybuffer' }): Promise<ArrayBuffer | Answer>
export function request<T = unknown>(options: RequestOptions): Promise<Answer<T>>
export async function request(options: RequestOptions): Promise<unknown> {
  checkNetworkSoon()
  const { url = '', method, data, responseType } = options
  const call: Call = { url, method, data: { ...data }, responseType, header: headerOf(options) }
  const path = pathOf(url)
  if (options.withoutToken !== undefined || isLogin(path)) return send({ ...call, header: withoutToken(call.header) })

  const { role } = await getModuleToken(useStore())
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
  return isRefused && isSameSession(session) ? recover(call, options, session, answer) : answer
}
