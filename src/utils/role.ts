import { currentRoute } from '@/shell'
import { useStore, type Role, type SessionUser } from '@/store'
import { pause } from './common/taps'

/** In ms: wait before reading the current page, which decides the role. A new page may send requests before it is the current one. */
const routeDelay = 100

/** A seller's first page: the page of the store, or of the seller's pickup point. */
export const sellerHome = ({ pointId }: SessionUser) => pointId ? '/vendor/index/index' : '/vendor/index/storeIndex'

/** The page where an application for a store continues; undefined for an unknown state. */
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

/** Whether the user is a seller on one of the sellers' pages; simultaneous calls share one check. */
export const isVendor = async (): Promise<boolean> => {
  if (pending) return pending
  if (!useStore().isSeller) return false
  return pending = isOnVendorPage()
}

/** The role that fits the current page, with its tokens. */
export const getModuleToken = async (store: { userInfo: SessionUser }) => {
  const role: Role = await isVendor() ? 'vendor' : 'member'
  const { [`${role}_access_token` as const]: access_token, [`${role}_refresh_token` as const]: refresh_token } = store.userInfo
  return { access_token, refresh_token, role }
}
