import { request } from '@/utils/request'

const unread = {
  member: 'v3/helpdesk/front/chat/unReadMsgNum',
  store: 'v3/helpdesk/seller/chat/unReadMsgNum',
}

/** How many chat messages this side has not read. */
export const unReadMsgNum = (side: keyof typeof unread) => request<number>({ url: unread[side] })
