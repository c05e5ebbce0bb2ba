/** Types of the session data in the Pinia store. */
export type Role = 'member' | 'vendor'

export interface MenuRow { frontPath: string, children?: MenuRow[] }

type Tokens = { [field in `${Role}_access_token` | `${Role}_refresh_token`]?: string }
  & { [field in `${Role}_token_time`]?: number }

/** Fields of the login response, plus a pair of tokens for each role. */
export interface SessionUser extends Tokens {
  memberId?: number | string
  storeId?: number | string
  vendorId?: number | string
  /** Application for a store. 0: none yet, above 0: in progress, missing: the store is approved. */
  applyState?: number | string | null
  resourceList?: MenuRow[]
  /** For operators of pickup points: the current point, and all their points. */
  pointId?: number | string
  pickupList?: unknown[] | null
  /** Whether the user may switch back to the mall as a buyer. */
  pickup?: boolean
  role?: Role
  [field: string]: unknown
}

export interface LoginAnswer {
  access_token: string
  refresh_token: string
  role?: Role
  memberId?: number | string
  storeId?: number | string
  [field: string]: unknown
}

/** The member's paid membership. */
export const SuperState = { Never: 0, Active: 1, Expired: 2 } as const
export type SuperState = typeof SuperState[keyof typeof SuperState]

export interface UserCenterData {
  myTabBadgeCount?: number | string
  memberId?: number | string
  memberName?: string
  memberNickName?: string
  memberAvatar?: string
  memberMobile?: string
  memberEmail?: string
  /** 1: the member has an e-mail address. The next two fields work the same way. */
  hasMemberEmail?: number
  hasLoginPassword?: number
  hasPayPassword?: number
  memberTrueName?: string
  /** 0 unknown, 1 man, 2 woman. */
  gender?: number
  /** "1995-06-18", or empty. */
  memberBirthday?: string
  memberGrowthValue?: number | string
  memberIntegral?: number
  isSuper?: SuperState
  superExpirationTime?: string
  /** `sellerUrl`: the sellers' website, to open on a computer. Shown when `sellerSwitch` is 1. */
  sellerSwitch?: number
  sellerUrl?: string
  [field: string]: unknown
}

/** Data that a page passes to the chat page when it opens a conversation. */
export interface ChatBaseInfo {
  memberId?: number | string
  memberName?: string
  memberNickName?: string
  memberAvatar?: string
  storeId?: number | string
  vendorId?: number | string
  storeLogo?: string
  storeName?: string
  source?: 'goods' | 'goods_sd1' | 'order' | 'store' | 'chat_list' | 'userCenter'
  showData?: Record<string, unknown>
}

export interface ShopSetting { voiceSwitch?: boolean }
export type HomeShopType = 1 | 2

const isRole = (value: unknown): value is Role => value === 'member' || value === 'vendor'

/** Builds the user record from a login response. The other role's tokens are kept. */
export const withTokens = (old: SessionUser, answer: LoginAnswer, role: Role): SessionUser => {
  const { role: _role, access_token, refresh_token, ...user } = answer
  const kept = Object.fromEntries(
    (['member', 'vendor'] as const).flatMap((name) => [`${name}_access_token`, `${name}_refresh_token`, `${name}_token_time`])
      .filter((field) => old[field] !== undefined)
      .map((field) => [field, old[field]]),
  )
  return {
    ...user,
    ...kept,
    [`${role}_access_token`]: access_token,
    [`${role}_refresh_token`]: refresh_token,
    [`${role}_token_time`]: Date.now(),
  }
}

/** An account without a store has no `storeId`, or 0. Its owner uses the buyers' pages, also while applying for a store. */
export const hasStore = ({ storeId }: Pick<SessionUser, 'storeId'>) => Number(storeId) > 0

/** An account with a store logs in as a seller, whatever `role` the response contains. */
export const roleOf = (answer: LoginAnswer): Role => hasStore(answer) ? 'vendor' : isRole(answer.role) ? answer.role : 'member'
