import { currentRoute } from '@/shell'
import { useStore, type Role, type SessionUser } from '@/store'

/** A seller's first page: the page of the store, or of the seller's pickup point. */
export const sellerHome = ({ pointId }: SessionUser) => pointId ? '/vendor/index/index' : '/vendor/index/storeIndex'

/** Whether sellers have to change to their buyer's identity to see this page. */
export const isForBuyers = (path: string) => ['pages', 'standard', 'extra'].includes(path.split('/')[1]!)

/** The page where an application for a store continues; undefined for an unknown state. */
export const applicationPage = (applyState: unknown) => {
  if (Number(applyState) === 0) return '/vendor/switch/settleType'
  return Number(applyState) > 0 ? '/vendor/switch/storeEntry' : undefined
}

/** Whether the user is a seller on one of the sellers' pages. */
export const isVendor = () => useStore().isSeller && currentRoute()?.path.split('/')[1] === 'vendor'

/** The role that fits the current page, with its tokens. */
export const getModuleToken = (store: { userInfo: SessionUser }) => {
  const role: Role = isVendor() ? 'vendor' : 'member'
  const { [`${role}_access_token` as const]: access_token, [`${role}_refresh_token` as const]: refresh_token } = store.userInfo
  return { access_token, refresh_token, role }
}
