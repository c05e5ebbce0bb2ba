import { replacePage, useMove } from '@/shell'
import { useStore } from '@/store'

/** Shows a newly bound e-mail address on the account's page. */
export const useMailKeeper = () => {
  const store = useStore()
  const move = useMove()
  return (memberEmail: string) => {
    store.setUserCenterData({ ...store.userCenterData, memberEmail, hasMemberEmail: 1 })
    move(() => replacePage('/pages/account/account'), 2000)
  }
}
