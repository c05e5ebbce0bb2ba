import { usePage } from '@/shell'
import { useStore } from '@/store'
import { openLogin } from '@/utils/goLogin'

/** Called in the setup of pages that need a login. Opens the login for a guest and returns false; the login leads back to the page. */
export const requireLogin = () => {
  const page = usePage()
  if (useStore().hasLogin) return true
  openLogin(page)
  return false
}
