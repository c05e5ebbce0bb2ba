import { getInfo, memberInfo } from '@/api/member'
import { useStore } from '@/store'
import { msg } from '../common/messages'
import { settleHandover } from '../guestHandover'

/** After a login: loads the member's data, behind the guest's cart. False after a message. */
export const saveUserInfo = async (): Promise<boolean> => {
  await settleHandover()
  const answers = await Promise.all([memberInfo(), getInfo()])
  const failed = answers.find(({ state }) => state !== 200)
  if (failed) msg(failed.msg)
  else useStore().setUserCenterData({ ...answers[0].data, ...answers[1].data })
  return !failed
}
