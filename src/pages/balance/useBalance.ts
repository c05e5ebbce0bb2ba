import { getMemberBalance } from '@/api/wallet'
import { useAnswer } from '@/composables/useAnswer'
import { useStore } from '@/store'

/** What the member has; the store keeps it for the withdrawal. */
export const useBalance = () => {
  const store = useStore()
  return useAnswer(getMemberBalance, {
    onData: ({ balanceAvailable }) => store.setUserCenterData({ ...store.userCenterData, memberBalance: balanceAvailable }),
  })
}
