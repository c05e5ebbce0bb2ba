import type { Id } from '@/api/goods'
import config from '@/config'
import { L } from '@/utils/base'
import { imageUrl } from '@/utils/imageUrl'
import type { ShareData } from '@/utils/weiXinAppShare'

/** Data of a room for the share sheet. */
export interface SharedRoom {
  live_id: Id
  label_id?: string
  storeId?: Id
  shopType?: number
  liveName?: string
  authorName?: string
  liveCover?: string
}

/** A room as a mini-program card, which leads back into the app. */
export const roomCard = ({ live_id, label_id, storeId, shopType, liveName, authorName, liveCover }: SharedRoom): ShareData => {
  const values = Object.entries({ live_id, from_share: 1, label_id, storeId, shopType }).filter(([, value]) => value)
  const query = values.map(([name, value]) => `${name}=${encodeURIComponent(value!)}`).join('&')
  const miniProgramPath = `extra/live/livePlay?${query}`
  return {
    miniProgramPath,
    href: config.apiUrl + miniProgramPath,
    title: liveName || `${L('我正在看')}${authorName}${L('的精彩内容，快来围观~')}`,
    imageUrl: liveCover && imageUrl(liveCover),
  }
}
