import { sellerChatLog, UserType } from '@/api/helpdesk'
import { useConversation } from '@/composables/chat/useConversation'
import { useStore, type ChatBaseInfo } from '@/store'

/** The store's side of a conversation with a member. */
export const useSellerTalk = (memberId: number, contact: ChatBaseInfo) => {
  const { userInfo } = useStore()
  const storeId = contact.storeId ?? userInfo.storeId ?? ''
  const userId = contact.vendorId ?? userInfo.vendorId ?? ''
  const connectBaseData = { storeId, userId, memberId, role: UserType.Store } as const

  const talk = useConversation({
    connectBaseData,
    introduce(socket) {
      socket.emit('connect_success', { storeId, userId, role: UserType.Store })
      socket.emit('vendor_change_room', connectBaseData)
    },
    partners: () => ({ memberId, vendorId: userId }),
    getChatLog: (page) => sellerChatLog({ memberId, ...page }),
    isShortPageLast: true,
  })
  return { ...talk, userId }
}
