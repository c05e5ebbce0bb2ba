import { openPage } from '@/shell'
import { useStore, type ChatBaseInfo } from '@/store'

/** Opens the member's chat with a store. `showData` is what it can show of the page that they come from. */
export const openStoreChat = (store: Pick<ChatBaseInfo, 'storeId' | 'storeLogo' | 'storeName'>, source: ChatBaseInfo['source'], showData = {}) => {
  const { userCenterData, saveChatBaseInfo } = useStore()
  const { memberId, memberName, memberNickName, memberAvatar } = userCenterData
  saveChatBaseInfo({ memberId, memberName, memberNickName, memberAvatar, ...store, source, showData })
  openPage('/standard/chat/detail', { vid: store.storeId })
}
