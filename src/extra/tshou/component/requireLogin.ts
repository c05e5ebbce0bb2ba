import { usePage } from '@/shell'
import { useStore } from '@/store'
import { openLogin } from '@/utils/goLogin'

/** For the setup of a page that guests may open, yet not use: the login comes up over it, and leads back to it. False for a guest. */
export const requireLogin = () => {
  const page = usePage()
  if (useStore().hasLogin) return true
  openLogin(page)
  return false
}
