import type { Id, ShopType } from '@/api/goods'
import type { LiveDetail } from '@/api/live'
import type { Paged } from '@/api/paged'
import { ask } from '@/utils/request'
import type { BagPrizeType } from './codes/live'

/** A prize draw that the streamer starts. Viewers can join until its time is over. */
export interface LuckyBag {
  bagId: Id
  bagName?: string
  prizeName?: string
  mainImage?: string
  marketImage?: string
  prizeType?: BagPrizeType
  otherContent?: string
  /** 1: viewers must complete a task to join. `taskContent`: "1" follow the streamer, "2" send the comment `taskContentStr`. */
  hasTask?: number
  taskContent?: string
  taskContentStr?: string
  /** Seconds or milliseconds since 1970, or a local time as text. */
  bagEndTime?: number | string
  endTime?: number | string
  remainingSeconds?: number
  countdown?: number
  remainTime?: number
  joined?: boolean
}

/** Numbers that are shown at the end of a live stream, such as its length and its viewers. They come in the room's details and through the socket. */
export interface EndFigures {
  playbackTime?: string
  liveDuration?: string
  popularityNum?: number | string
  viewingNum?: number | string
}

export interface RoomDetail extends LiveDetail, EndFigures {
  forbidReason?: string
  /** The announced start, as text. */
  liveTrailerTimes?: string
  /** The streamer; without an id the room has no comments, likes or follows. */
  author?: { authorId?: Id, memberNickname?: string, memberName?: string }
  authorId?: Id
  /** 1: the viewer is the streamer. */
  isSelf?: number | boolean
  isFollow?: number | boolean
  memberAvatar?: string
  memberNickname?: string
  memberName?: string
  /** Without a store, the room has no goods and no customer service. */
  storeId?: Id
  storeName?: string
  shopType?: ShopType
  liveNotice?: string
  goodsNum?: number
  /** 1 while the streamer shows the goods one after another. */
  goodsSlideshowStatus?: number
  clickNum?: number | string
  likeNum?: number | string
  currentBagInfo?: LuckyBag
  currentBagJoined?: boolean
  /** Id of the socket event `stop_live`, which reports the end of the live stream. */
  eventId?: Id
}

/** Live rooms with the same label, for a viewer who swipes to the next room. */
export const moreRooms = (data: { liveId: Id, labelId: string, current: number, pageSize: number }) =>
  ask<Paged<{ liveId: Id }>>({ url: 'v3/video/front/video/live/liveList', data })

/** Live rooms for a viewer who swipes to the next room, in the order of the list from which the viewer came. */
export const nextLiveList = (data: { currentLiveId: Id, enterSource: string, limit: number, sourceQueueToken?: string }) =>
  ask<{ nextLiveIds?: Id[], hasNext?: boolean }>({ url: 'v3/business/front/homepageVideos/nextLiveList', data })
