/** The records of the session that the store keeps. */
export type Role = 'member' | 'vendor'

export interface MenuRow { frontPath: string, children?: MenuRow[] }

type Tokens = { [field in `${Role}_access_token` | `${Role}_refresh_token`]?: string }
  & { [field in `${Role}_token_time`]?: number }

/** The login answer's fields beside one pair of tokens for each role. */
export interface SessionUser extends Tokens {
  memberId?: number | string
  storeId?: number | string
  vendorId?: number | string
  /** 0 never applied, absent an open store, above 0 an application in progress. */
  applyState?: number | string | null
  resourceList?: MenuRow[]
  /** Of somebody who runs pickup points: the one at hand, and all of them. */
  pointId?: number | string
  pickupList?: unknown[] | null
  /** Whether he may go back to the mall as its member. */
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

export interface UserCenterData {
  myTabBadgeCount?: number | string
  memberId?: number | string
  memberName?: string
  memberNickName?: string
  memberAvatar?: string
  memberMobile?: string
  memberEmail?: string
  /** 1 once the member has one. */
  hasMemberEmail?: number
  hasLoginPassword?: number
  hasPayPassword?: number
  memberTrueName?: string
  /** 0 untold, 1 man, 2 woman. */
  gender?: number | string
  /** "1995-06-18", or empty. */
  memberBirthday?: string
  memberGrowthValue?: number | string
  memberIntegral?: number | string
  /** The paid membership: 0 never had, 1 runs, 2 has ended. */
  isSuper?: number | string
  superExpirationTime?: string
  /** The seller's side of the mall, to open on a computer; shown when the switch is 1. */
  sellerSwitch?: number | string
  sellerUrl?: string
  [field: string]: unknown
}

/** What a page hands to the chat page when it opens a conversation. */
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

/** Takes the answer's tokens into the user's fields; the other role's tokens stay. */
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

/** An account without a store names none, or the store 0: its owner goes on in the mall, also while he applies for one. */
export const hasStore = ({ storeId }: Pick<SessionUser, 'storeId'>) => Number(storeId) > 0

/** An account with a store logs in as its seller, whatever the answer calls it. */
export const roleOf = (answer: LoginAnswer): Role => hasStore(answer) ? 'vendor' : isRole(answer.role) ? answer.role : 'member'
