import type { BindingRow } from '@/api/member'
import { L } from '@/utils/base'

/** An account outside the mall with which the member can sign in. */
export interface Authorization {
  provider: string
  name: string
  bound: boolean
  /** As far as the mall is concerned. */
  backendCanBind: boolean
  /** Without a further step. */
  canUnbind: boolean
}

/** What the phone has. */
export interface Services { wechat: boolean, apple: boolean }

const isSet = (flag: unknown) => flag === true || flag === 1 || flag === '1'

/** Apple's accounts are for its own phones. */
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
