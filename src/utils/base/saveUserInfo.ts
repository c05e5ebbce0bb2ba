import { getInfo, memberInfo } from '@/api/member'
import { useStore } from '@/store'
import { msg } from '../common/messages'
import { settleHandover } from '../guestHandover'

/** After a login, waits for the transfer of the guest's cart, then loads the member's data. False after an error, whose message is shown. */
export const saveUserInfo = async (): Promise<boolean> => {
  const store = useStore()
  const { loginSessionVersion } = store
  await settleHandover()
  const answers = await Promise.all([memberInfo(), getInfo()])
  // The user has logged out meanwhile, or somebody else has logged in.
  if (store.loginSessionVersion !== loginSessionVersion) return false
  const failed = answers.find(({ state }) => state !== 200)
  if (failed) msg(failed.msg)
  else store.setUserCenterData({ ...answers[0].data, ...answers[1].data })
  return !failed
}
