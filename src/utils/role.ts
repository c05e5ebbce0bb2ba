import { currentRoute } from '@/shell'
import { useStore, type Role, type SessionUser } from '@/store'
import { pause } from './common/taps'

/** A page that is about to open must have arrived before its calls choose a role. */
const routeDelay = 100

/** The first page of a seller's work: that of the store, or of the pickup point that he runs. */
export const sellerHome = ({ pointId }: SessionUser) => pointId ? '/vendor/index/index' : '/vendor/index/storeIndex'

/** Where somebody goes on who has applied for a store, or is about to; undefined for a state that nobody knows. */
export const applicationPage = (applyState: unknown) => {
  if (Number(applyState) === 0) return '/vendor/switch/settleType'
  return Number(applyState) > 0 ? '/vendor/switch/storeEntry' : undefined
}

let pending: Promise<boolean> | undefined

const isOnVendorPage = async () => {
  await pause(routeDelay)
  pending = undefined
  return currentRoute()?.path.split('/')[1] === 'vendor'
}

/** Whether a seller account is at work on its own pages; calls at the same time share one look. */
export const isVendor = async (): Promise<boolean> => {
  if (pending) return pending
  if (!useStore().isSeller) return false
  return pending = isOnVendorPage()
}

/** The tokens that fit the current page. */
export const getModuleToken = async (store: { userInfo: SessionUser }) => {
  const role: Role = await isVendor() ? 'vendor' : 'member'
  const { [`${role}_access_token` as const]: access_token, [`${role}_refresh_token` as const]: refresh_token } = store.userInfo
  return { access_token, refresh_token, role }
}
