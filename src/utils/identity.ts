import { RoleChange } from '@/api/codes/frontLogin'
import { changeRole, type LoginResult } from '@/api/frontLogin'
import { replaceAll, resume, stack } from '@/shell'
import { useStore, type Role, type SessionUser } from '@/store'
import { hasStore } from '@/store/session'
import { getLoginClient, msg } from './common'
import { globalSocketIO } from './globalSocket'
import { applicationPage, sellerHome } from './role'

/** Requests the login data for the role to which the user switches, but doesn't use the data yet. Undefined after an error, or if the user has left the page. */
export const askIdentity = async (role: Role): Promise<LoginResult | undefined> => {
  const page = stack.at(-1)
  const answer = await changeRole({ source: getLoginClient(), type: role === 'vendor' ? RoleChange.ToSeller : RoleChange.ToMember })
  if (stack.at(-1) !== page) return undefined
  if (answer.state !== 200) return void msg(answer.msg)
  return answer.data
}

/** Switches the app to this role. The chat connection keeps the old role until `moveChatSocket` is called. */
const enterIdentity = (record: LoginResult, role: Role) => useStore().loginRole({ ...record, role: record.role ?? role })

/** Reconnects the chat with the new identity. */
const moveChatSocket = (identity: 'member' | 'store') => {
  globalSocketIO.socketIdentityChange(identity)
  globalSocketIO.closeSocket()
  globalSocketIO.initSocket()
}

/** Switches from seller to member and opens the member's page; false when that fails. */
export const returnToMember = async () => {
  const record = await askIdentity('member')
  if (!record) return false
  enterIdentity(record, 'member')
  moveChatSocket('member')
  return replaceAll('/pages/user/user')
}

/** Switches to another of the seller's pickup points. Pending requests for the old one become invalid. */
export const moveToPoint = (pointId: number) => {
  const { userInfo, loginRole } = useStore()
  const role = userInfo.role ?? 'vendor'
  const [access_token = '', refresh_token = ''] = [userInfo[`${role}_access_token`], userInfo[`${role}_refresh_token`]]
  loginRole({ ...userInfo, pointId: String(pointId), role, access_token, refresh_token })
}

/** Opens the account's store or, before there is one, the application for a store. Does nothing if the account has neither. */
export const goStore = (record: LoginResult) => {
  const target = sellerStart(record)
  if (!target) return
  enterIdentity(record, 'vendor')
  if (hasStore(record)) moveChatSocket('store')
  // If the user had to log in again in the middle of a form, the form is reopened.
  if (!resume('/vendor/')) replaceAll(target)
}

/** Page that opens after an account has switched to the seller's role. */
export const sellerStart = (record: Pick<LoginResult, 'storeId'> & { applyState?: unknown, pointId?: unknown }) => {
  const { applyState } = record
  const isNamed = applyState !== null && applyState !== undefined
  if (hasStore(record) === isNamed) return undefined
  return isNamed ? applicationPage(applyState) : sellerHome(record as SessionUser)
}
