import type { Ref } from 'vue'
import { useStore } from '@/store'

/** Whether a member is logged in; if not, the page's login popup opens. */
export const useMemberCheck = (login: Readonly<Ref<{ openLogin: () => void } | null>>) => {
  const store = useStore()
  return () => {
    if (store.isMember) return true
    login.value?.openLogin()
    return false
  }
}
