import type { GoodsRow, Id } from '@/api/goods'
import type { Label } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import { VideoType } from '@/api/works'
import { act, ask, askList } from '@/utils/request'

export const workLabels = async () => {
  const answer = await ask<{ list: Label[] }>({ url: 'v3/video/front/video/labelList', nothing: { list: [] } })
  return { ...answer, data: answer.data?.list }
}

/** A work as its author edits it. URLs are for display, paths are sent back. */
export interface OwnWork {
  videoName: string
  introduction: string
  labelId: Id
  labelName: string
  goodsList?: GoodsRow[]
  /** Only for short videos: the video file and its cover. */
  videoPathUrl?: string
  videoPath?: string
  videoThemeImageUrl?: string
  videoThemeImage?: string
  width?: number
  height?: number
  /** Only for articles: the pictures. `videoImage` contains their paths, joined by ",". `imageInfo` contains their sizes as JSON. */
  videoImageUrl?: string[]
  videoImage?: string
  imageInfo?: string
  videoContent?: string
}

export const ownWork = (videoId: Id) => ask<OwnWork>({ url: 'v3/video/front/video/detail', data: { videoId } })

interface WorkText {
  videoName: string
  introduction: string
  labelId: Id
  /** Joined by ",". */
  goodsIds: string
  /** Size of the cover, or of an article's first picture. */
  width?: number
  height?: number
}
export interface VideoToSend extends WorkText { type: typeof VideoType.Video, videoPath: string, videoThemeImage: string }
export interface ArticleToSend extends WorkText { type: typeof VideoType.Article, content: string, videoImage: string, imageInfo: string }

/** Publishes a new work or, with `videoId`, saves the changes to an existing one. */
export const saveWork = (work: VideoToSend | ArticleToSend, videoId?: Id) => videoId
  ? act({ url: 'v3/video/front/video/editVideo', data: { ...work, videoId } })
  : act({ url: 'v3/video/front/video/releaseVideo', data: work })

/** Goods from the member's browsing history, to choose for a work. */
export const lookedAtGoods = (data: PageQuery & { goodsName: string }) =>
  ask<Paged<GoodsRow>>({ url: 'v3/member/front/productLookLog/goodsList', data })

export const liveLabels = () => askList<Label>({ url: 'v3/video/front/video/live/labelList' })

export interface LiveToSend {
  liveName: string
  liveCover: string
  labelId: Id
  /** "2025-06-01 20:00:00", local time. */
  liveTrailerTimes: string
  liveNotice: string
  /** Joined by ",". */
  goodsIds: string
}

/** Announces a live stream. Returns its id. */
export const publishLive = (live: LiveToSend) => act<Id>({ url: 'v3/video/front/video/live/publishLive', data: live })

/** URL to which another program can send the live stream. */
export const livePushPath = (liveId: Id) =>
  act<{ livePath: string }>({ url: 'v3/video/front/video/live/getLivePath', data: { liveId } })

/** Goods of a store, to choose for a live stream. */
export const goodsForLive = (data: PageQuery & { storeId?: Id, keyword: string, serviceLabelIds?: Id }) =>
  ask<Paged<GoodsRow>>({ url: 'v3/goods/front/goods/liveGoodsList', data })

export const serviceLabels = () => askList<Label>({ url: 'v3/goods/front/goods/serviceLabelIdsList' })
