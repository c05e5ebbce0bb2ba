import { getSettings } from '@/api/system'
import { useStore } from '@/store'
import { prepareChat } from '@/utils/storeChat'

/** A talk with the mall's own customer service, which has no store. */
export const useServiceChat = (enter: (path: string, query: object) => void) => {
  let adminSerName = ''
  let adminSerAvatar = ''

  const readService = async () => {
    const answer = await getSettings('basic_site_phone', 'platform_customer_service_name', 'platform_customer_service_logo').catch(() => undefined)
    if (answer?.state === 200) [, adminSerName, adminSerAvatar] = answer.data
  }
  const openServiceChat = () => {
    if (useStore().hasLogin) prepareChat({ storeId: 0, storeLogo: adminSerAvatar, storeName: adminSerName }, 'userCenter')
    enter('/standard/chat/detail', { vid: 0 })
  }
  return { readService, openServiceChat }
}
