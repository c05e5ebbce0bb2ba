import type { AuthorRow } from '@/api/author'
import type { GoodsRow, Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'
import type { VideoType, WorkState } from './codes/works'

export * from './codes/works'

/** A short video or an article in lists. */
export interface WorkRow {
  videoId: Id
  videoType: VideoType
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

export const deleteWork = (videoId: Id) =>
  act({ url: 'v3/video/front/video/delVideo', data: { videoId } })

/** Likes or unlikes a work. */
export const likeWork = (videoId: Id) =>
  act<{ likeNum: number }>({ url: 'v3/video/front/video/clickPraise', data: { videoId } })

/** A work as its page shows it. */
export interface VideoInfo {
  videoName: string
  introduction: string
  videoPath: string
  /** An article's pictures, or a video's cover. */
  videoImage?: string[]
  videoContent?: string
  /** Size of the first picture, in px. */
  width?: number
  height?: number
  state: WorkState
  remark?: string
  isSelf?: boolean | number
  isLike?: boolean | number
  likeNum: number
  commentNum: number
}

export interface WorkDetail {
  videoInfo: VideoInfo
  authorInfo: AuthorRow
  goodsList: GoodsRow[]
  /** The viewer's avatar. */
  memberAvatar: string
}

/** State `WorkUnavailable`: `msg` is the reason. */
export const workDetail = (videoId: Id) =>
  ask<WorkDetail>({ url: 'v3/video/front/video/playingPage', data: { videoId } })

/** Next videos with the same label, without the current one. */
export const videoFeed = (data: PageQuery & { videoId: Id, labelId: Id }) =>
  ask<Paged<Pick<WorkRow, 'videoId' | 'authorId'>>>({ url: 'v3/video/front/video/videoList', data })

/** Counts a view. */
export const updateClickNum = (videoId: Id) =>
  act({ url: 'v3/video/front/video/updateClickNum', data: { videoId } })
