import { getMemberBalance } from '@/api/wallet'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** What the member has whenever he sees the page; the store keeps it for the withdrawal. */
export const useBalance = () => {
  const store = useStore()
  const answer = useAnswer(getMemberBalance, {
    onData: ({ balanceAvailable }) => store.setUserCenterData({ ...store.userCenterData, memberBalance: balanceAvailable }),
  })
  onShow(() => answer.load())
  return answer
}
