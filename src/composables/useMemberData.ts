import { memberInfo } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { useStore } from '@/store'

/** Loads the member's data into `userCenterData` of the Pinia store, from which all pages read it. */
export const useMemberData = (read = memberInfo) => {
  const store = useStore()
  return useAnswer(read, {
    ofMember: true,
    record: () => store.userCenterData,
    onData: (data) => store.setUserCenterData({ ...store.userCenterData, ...data }),
  })
}
