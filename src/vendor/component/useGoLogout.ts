import { logout } from '@/api/frontLogin'
import { useBusy } from '@/composables/useBusy'
import { replaceAll } from '@/shell'
import { useStore } from '@/store'

/** Ends a seller's session, whatever the mall says to it. Nothing of the store stays open. */
export const useGoLogout = () => {
  const store = useStore()
  const { run } = useBusy()
  return (token = store.userInfo.member_access_token) => run(async () => {
    await logout(token)
    store.logout()
    replaceAll('/pages/public/login', { source: 'loginOut' })
  })
}
