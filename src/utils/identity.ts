import { changeRole, type LoginResult } from '@/api/frontLogin'
import { replaceAll, resume, stack } from '@/shell'
import { useStore, type Role, type SessionUser } from '@/store'
import { hasStore } from '@/store/session'
import { getLoginClient, msg } from './common'
import { globalSocketIO } from './globalSocket'
import { applicationPage, sellerHome } from './role'

/** An account is a member of the mall and, perhaps, a seller. Nothing changes until an identity is entered. Who has left the page no longer wants it. */
export const askIdentity = async (role: Role): Promise<LoginResult | undefined> => {
  const page = stack.at(-1)
  const answer = await changeRole({ source: getLoginClient(), type: role === 'vendor' ? 1 : 2 })
  if (stack.at(-1) !== page) return undefined
  if (answer.state !== 200) return void msg(answer.msg)
  return answer.data
}

/** Goes on as that identity. The chat connection still speaks for the old one. */
const enterIdentity = (record: LoginResult, role: Role) => useStore().loginRole({ ...record, role: record.role ?? role })

/** Lets the chat connection introduce itself anew. */
const moveChatSocket = (identity: 'member' | 'store') => {
  globalSocketIO.socketIdentityChange(identity)
  globalSocketIO.closeSocket()
  globalSocketIO.initSocket()
}

/** From any of the sellers' pages back to the mall, as its member; false when the mall refuses. */
export const returnToMember = async () => {
  const record = await askIdentity('member')
  if (!record) return false
  enterIdentity(record, 'member')
  moveChatSocket('member')
  return replaceAll('/pages/user/user')
}

/** Goes on at another of one's pickup points. Calls that still concern the old one are void. */
export const moveToPoint = (pointId: number) => {
  const { userInfo, loginRole } = useStore()
  const role = userInfo.role ?? 'vendor'
  const [access_token = '', refresh_token = ''] = [userInfo[`${role}_access_token`], userInfo[`${role}_refresh_token`]]
  loginRole({ ...userInfo, pointId: String(pointId), role, access_token, refresh_token })
}

/** Into the store, or on with the application for one. Does nothing where neither is at hand. */
export const goStore = (record: LoginResult) => {
  const target = sellerStart(record)
  if (!target) return
  enterIdentity(record, 'vendor')
  if (hasStore(record)) moveChatSocket('store')
  // Whoever had to log in again in the middle of a form goes on with it.
  if (!resume('/vendor/')) replaceAll(target)
}

/** Where an account begins as a seller. An application may tell its state as text. */
export const sellerStart = (record: Pick<LoginResult, 'storeId'> & { applyState?: unknown, pointId?: unknown }) => {
  const { applyState } = record
  const isNamed = applyState !== null && applyState !== undefined
  if (hasStore(record) === isNamed) return undefined
  return isNamed ? applicationPage(applyState) : sellerHome(record as SessionUser)
}
