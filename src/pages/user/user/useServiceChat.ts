import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { useStore } from '@/store'
import { prepareChat } from '@/utils/storeChat'

/** Opens a chat with the mall's own customer service, which has the store id 0. */
export const useServiceChat = (enter: (path: string, query: object) => void) => {
  const { data: service } = useAnswer(() => getSettings('platform_customer_service_name', 'platform_customer_service_logo'), { immediate: true })

  const openServiceChat = () => {
    const [storeName = '', storeLogo = ''] = service.value ?? []
    if (useStore().hasLogin) prepareChat({ storeId: 0, storeLogo, storeName }, 'userCenter')
    enter('/standard/chat/detail', { vid: 0 })
  }
  return { openServiceChat }
}
