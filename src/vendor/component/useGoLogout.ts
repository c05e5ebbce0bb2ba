import { logout } from '@/api/frontLogin'
import { useBusy } from '@/composables/useBusy'
import { replaceAll } from '@/shell'
import { useStore } from '@/store'

/** Logs the seller out, even after an error response, and closes all pages. */
export const useGoLogout = () => {
  const store = useStore()
  const { run } = useBusy()
  return (token = store.userInfo.member_access_token) => run(async () => {
    await logout(token)
    store.logout()
    replaceAll('/pages/public/login', { source: 'loginOut' })
  })
}
