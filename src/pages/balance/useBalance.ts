import { getMemberBalance } from '@/api/wallet'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** The member's balance, read each time the page is shown. The store keeps it for the withdrawal page. */
export const useBalance = () => {
  const store = useStore()
  const answer = useAnswer(getMemberBalance, {
    onData: ({ balanceAvailable }) => store.setUserCenterData({ ...store.userCenterData, memberBalance: balanceAvailable }),
  })
  onShow(() => answer.load())
  return answer
}
