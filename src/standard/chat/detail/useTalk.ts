import { ref } from 'vue'
import { memberChatLog, UserType } from '@/api/helpdesk'
import { useConversation } from '@/composables/chat/useConversation'
import { useStore, type ChatBaseInfo } from '@/store'

const origins: Partial<Record<string, string>> = {
  chat_list: '从聊天列表页进入',
  order: '从订单详情页进入',
  store: '从店铺详情页进入',
  goods: '从商品详情页进入',
  userCenter: '从个人中心进入',
}

/** A member's chat with a store or with the mall. */
export const useTalk = (storeId: number, { source }: ChatBaseInfo) => {
  const connectBaseData = {
    storeId,
    userId: useStore().memberId ?? '',
    sourceUrl: `APP:${origins[source ?? ''] ?? ''}`,
    role: UserType.Member,
  } as const
  /** Ids of the two people in the chat, as sent by the server. */
  const socketInfo = ref<{ memberId?: number, vendorId?: number }>({})

  return useConversation({
    connectBaseData,
    introduce: (socket) => socket.emit('connect_success', connectBaseData),
    listen(socket, refuse) {
      socket.on('error_msg', refuse)
      socket.on('get_room_info', (info: typeof socketInfo.value) => void (socketInfo.value = info))
    },
    partners: () => ({ memberId: socketInfo.value.memberId, vendorId: socketInfo.value.vendorId }),
    getChatLog: (page) => memberChatLog({ storeId, ...page }),
  })
}
