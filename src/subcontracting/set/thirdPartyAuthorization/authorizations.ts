import type { BindingRow } from '@/api/member'
import { L } from '@/utils/base'

/** A third-party account with which the member can log in. */
export interface Authorization {
  provider: string
  name: string
  bound: boolean
  /** Whether the server allows binding the account. The phone must support the login, too. */
  backendCanBind: boolean
  /** False if the member has to bind a phone number first. */
  canUnbind: boolean
}

/** Login services that the phone supports. */
export interface Services { wechat: boolean, apple: boolean }

const isSet = (flag: unknown) => flag === true || flag === 1 || flag === '1'

/** Converts the server's list of accounts. Apple accounts are left out except on iOS. */
export const authorizationsOf = (bindings: BindingRow[] | undefined, isIOS: boolean): Authorization[] =>
  (Array.isArray(bindings) ? bindings : [])
    .map((row) => ({ ...row, provider: String(row.provider).toUpperCase() }))
    .filter(({ provider }) => isIOS || provider !== 'APPLE')
    .map(({ provider, name, enabled, bound, canBind, canUnbind }) => ({
      provider,
      name: name || L(provider === 'APPLE' ? '苹果' : '微信'),
      bound: isSet(bound),
      backendCanBind: isSet(enabled) && isSet(canBind),
      canUnbind: isSet(canUnbind),
    }))

export const canBind = ({ provider, backendCanBind }: Authorization, { wechat, apple }: Services) =>
  backendCanBind && (provider === 'APPLE' ? apple : wechat)
