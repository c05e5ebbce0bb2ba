import type { Id } from '@/api/goods'
import { request } from '@/utils/request'

/** A short video (`videoType` 1) or an article (2) in lists. */
export interface WorkRow {
  videoId: Id
  videoType: number
  authorId: Id
  videoName: string
  introduction?: string
  /** The cover, and its size in px. */
  videoImage: string
  width?: number
  height?: number
  clickNum: number
  likeNum: number
  goodsNum?: number
  memberAvatar?: string
  memberNickname?: string
  memberName?: string
}

/** Deletes one of the member's own works. */
export const deleteWork = (videoId: Id) =>
  request({ url: 'v3/video/front/video/delVideo', method: 'POST', data: { videoId } })

/** Likes a work, or no longer. */
export const likeWork = (videoId: Id) =>
  request<{ likeNum: number }>({ url: 'v3/video/front/video/clickPraise', method: 'POST', data: { videoId } })
