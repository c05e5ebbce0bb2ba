import { openPage } from '@/shell'
import { useStore, type ChatBaseInfo } from '@/store'

type ChatStore = Pick<ChatBaseInfo, 'storeId' | 'storeLogo' | 'storeName'>

/** Tells the chat who talks with whom. `showData` is what it can show of the page that they come from. */
export const prepareChat = (store: ChatStore, source: ChatBaseInfo['source'], showData = {}) => {
  const { userCenterData, saveChatBaseInfo } = useStore()
  const { memberId, memberName, memberNickName, memberAvatar } = userCenterData
  saveChatBaseInfo({ memberId, memberName, memberNickName, memberAvatar, ...store, source, showData })
}

/** Opens the member's chat with a store. */
export const openStoreChat = (store: ChatStore, source: ChatBaseInfo['source'], showData = {}) => {
  prepareChat(store, source, showData)
  openPage('/standard/chat/detail', { vid: store.storeId })
}
