import { usePage } from '@/shell'
import { useStore } from '@/store'
import { openLogin } from '@/utils/goLogin'

/** For the setup of pages that need a login. For a guest it opens the login, which leads back to the page, and returns false. */
export const requireLogin = () => {
  const page = usePage()
  if (useStore().hasLogin) return true
  openLogin(page)
  return false
}
