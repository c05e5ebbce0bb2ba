import { request } from '@/utils/request'

/** How many chat messages this side has not read. */
export const unReadMsgNum = (side: 'front' | 'seller') =>
  request<number>({ url: `v3/helpdesk/${side}/chat/unReadMsgNum` })
