import { AnswerState } from '@/api/codes/answer'
import config from '@/config'
import { currentRoute, hideLoading, http, platform, toast } from '@/shell'
import { useStore, type Role } from '@/store'
import type { Answer } from './answer'
import { L } from './base/language'
import { openLogin } from './goLogin'

/** The state of the login when a request began. */
export interface SessionSnapshot {
  role: Role
  version: number
  access_token: string | undefined
  refresh_token: string | undefined
  /** NaN while unknown. */
  tokenTime: number
}

/** In ms: an access token is renewed 58 minutes after it was received. */
const tokenLife = 3_480_000

/** 4 for iOS, 3 for all else. */
export const getTerminalSource = () => platform.toLowerCase() === 'ios' ? 4 : 3

export const captureSession = (role: Role): SessionSnapshot => {
  const { userInfo, loginSessionVersion } = useStore()
  return {
    role,
    version: loginSessionVersion,
    access_token: userInfo[`${role}_access_token`],
    refresh_token: userInfo[`${role}_refresh_token`],
    tokenTime: Number(userInfo[`${role}_token_time`]),
  }
}

/** False after a login, an identity switch or a logout. */
export const isSameSession = ({ version }: SessionSnapshot) => version === useStore().loginSessionVersion

/** Like `isSameSession`, but also false after the tokens were renewed. */
export const isCurrentToken = (snapshot: SessionSnapshot) => {
  const current = captureSession(snapshot.role)
  return isSameSession(snapshot)
    && current.access_token === snapshot.access_token
    && current.refresh_token === snapshot.refresh_token
}

export const needsRefresh = ({ refresh_token, tokenTime }: SessionSnapshot) => {
  if (!refresh_token) return false
  const age = Date.now() - tokenTime
  // A token of unknown age counts as old. So does one from the future: the phone's clock was changed.
  return !tokenTime || age < 0 || age >= tokenLife
}

/** Ends a login that the server no longer accepts, shows the reason and opens the login page, which then returns to the current page. */
export const expireSession = (snapshot: SessionSnapshot, text = '') => {
  if (!isCurrentToken(snapshot)) return
  // A second logout would delete the stored path of the page that opens after the next login.
  if (useStore().hasLogin) useStore().logout()
  const page = currentRoute()
  if (page?.path.startsWith('/pages/public/')) return
  hideLoading()
  openLogin(page)
  toast(text)
}

interface Tokens { access_token: string, refresh_token: string }
type Refreshed = Pick<Answer, 'state'> & Partial<Answer>

export const sessionChanged = () => ({ state: AnswerState.LoginEnded, msg: L('登录状态已变化，请重试') }) as Answer

const hasTokens = (data: unknown): data is Tokens => {
  const { access_token, refresh_token } = (data ?? {}) as Partial<Record<keyof Tokens, unknown>>
  return [access_token, refresh_token].every((token) => token && typeof token === 'string')
}

const refreshPaths = { member: 'v3/frontLogin/oauth/token', vendor: 'v3/sellerLogin/oauth/token' }

/** Calls `http` directly: this request must neither wait for a refresh of the tokens nor start one. */
const askForTokens = async ({ role, refresh_token }: SessionSnapshot) => {
  const { data } = await http<Answer | null>({
    url: config.apiUrl + refreshPaths[role],
    method: 'POST',
    data: { grant_type: 'refresh_token', refresh_token, source: getTerminalSource() },
    header: {
      'Content-Type': 'application/x-www-form-urlencoded',
      'Terminal-Source': getTerminalSource(),
      'Language': config.curLang,
    },
  })
  return data
}

const renew = async (snapshot: SessionSnapshot): Promise<Refreshed> => {
  const answer = await askForTokens(snapshot)
  if (!isSameSession(snapshot)) return sessionChanged()
  if (!isCurrentToken(snapshot)) return { state: 200 }

  if (answer?.state === 200 && hasTokens(answer.data)) {
    const { access_token, refresh_token } = answer.data
    useStore().updateToken({ role: snapshot.role, access_token, refresh_token })
    return answer
  }
  const isTold = answer?.state && ![200, AnswerState.PhoneNeeded].includes(answer.state)
  return isTold ? answer : { state: AnswerState.Refused, msg: '登录续期失败，请稍后重试' }
}

interface Refresh { version: number, refresh_token: string, answer: Promise<Refreshed> }
const running: { [role in Role]?: Refresh } = {}

/** Simultaneous calls share one refresh. */
const share = async (snapshot: SessionSnapshot): Promise<Refreshed> => {
  const { role, version, refresh_token } = snapshot
  if (!refresh_token) return { state: AnswerState.LoginEnded, msg: '请先登录' }
  const other = running[role]
  if (other?.version === version && other.refresh_token === refresh_token) return other.answer

  const mine: Refresh = { version, refresh_token, answer: renew(snapshot) }
  running[role] = mine
  try {
    return await mine.answer
  } finally {
    if (running[role] === mine) delete running[role]
  }
}

/**
 * Renews the tokens of one role. With state 200, `captureSession` returns the new tokens. If the login has expired, the user is logged out,
 * unless `isQuiet` is set.
 */
export const refreshSession = async (snapshot: SessionSnapshot, isQuiet = false): Promise<Refreshed> => {
  if (!isSameSession(snapshot)) return sessionChanged()
  if (!isCurrentToken(snapshot)) return { state: 200 }
  const answer = await share(snapshot)
  if (answer.state === AnswerState.LoginEnded && !isQuiet) expireSession(snapshot, answer.msg)
  return answer
}
