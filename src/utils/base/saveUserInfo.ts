import { getInfo, memberInfo } from '@/api/member'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { msg } from '../common/messages'

/** After a login: loads the member's data. The mall has taken the guest's cart over. False after a message. */
export const saveUserInfo = async (): Promise<boolean> => {
  storage.remove('cart_list')
  const answers = await Promise.all([memberInfo(), getInfo()])
  const failed = answers.find(({ state }) => state !== 200)
  if (failed) msg(failed.msg)
  else useStore().setUserCenterData({ ...answers[0].data, ...answers[1].data })
  return !failed
}
