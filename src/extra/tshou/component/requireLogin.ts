import { openPage, storage, usePage } from '@/shell'
import { useStore } from '@/store'

/** For the setup of a page that guests may open, yet not use: the login comes up over it, and leads back to it. False for a guest. */
export const requireLogin = () => {
  const { path: url, query } = usePage()
  if (useStore().hasLogin) return true
  storage.set('fromurl', { url, query })
  openPage('/pages/public/login')
  return false
}
