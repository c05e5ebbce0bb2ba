import { openPage } from '@/shell'
import { useStore, type ChatBaseInfo } from '@/store'

type ChatStore = Pick<ChatBaseInfo, 'storeId' | 'storeLogo' | 'storeName'>

/** Saves the chat's participants for the chat page. `showData` is the goods or order from whose page the chat was opened. */
export const prepareChat = (store: ChatStore, source: ChatBaseInfo['source'], showData = {}) => {
  const { userCenterData, saveChatBaseInfo } = useStore()
  const { memberId, memberName, memberNickName, memberAvatar } = userCenterData
  saveChatBaseInfo({ memberId, memberName, memberNickName, memberAvatar, ...store, source, showData })
}

export const openStoreChat = (store: ChatStore, source: ChatBaseInfo['source'], showData = {}) => {
  prepareChat(store, source, showData)
  openPage('/standard/chat/detail', { vid: store.storeId })
}
