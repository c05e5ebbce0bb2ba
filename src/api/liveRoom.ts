import type { Id } from '@/api/goods'
import type { LiveDetail } from '@/api/live'
import type { Paged } from '@/api/paged'
import { ask } from '@/utils/request'

/** A draw that the anchor starts: viewers join it until its time is over. */
export interface LuckyBag {
  bagId: Id
  bagName?: string
  prizeName?: string
  mainImage?: string
  marketImage?: string
  /** 2 money, 3 a prize with the usual picture, 4 one told in `otherContent`, else one with a picture of its own. */
  prizeType?: number
  otherContent?: string
  /** 1: who joins must do what `taskContent` names, "1" follow the anchor, "2" send the comment `taskContentStr`. */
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

/** How a live ended; both the mall and the room's socket tell it. */
export interface EndFigures {
  playbackTime?: string
  liveDuration?: string
  popularityNum?: number | string
  viewingNum?: number | string
}

/** All that the mall tells of a live room. */
export interface RoomDetail extends LiveDetail, EndFigures {
  forbidReason?: string
  /** The announced start, as text. */
  liveTrailerTimes?: string
  /** The anchor; without an id the room has no comments, likes or follows. */
  author?: { authorId?: Id, memberNickname?: string, memberName?: string }
  authorId?: Id
  /** 1: the viewer is the anchor. */
  isSelf?: number | boolean
  isFollow?: number | boolean
  memberAvatar?: string
  memberNickname?: string
  memberName?: string
  /** Without a store there are no goods and no service. */
  storeId?: Id
  storeName?: string
  /** 2: a same-city store. */
  shopType?: number
  liveNotice?: string
  goodsNum?: number
  /** 1 while the anchor shows the goods one after another. */
  goodsSlideshowStatus?: number
  clickNum?: number | string
  likeNum?: number | string
  currentBagInfo?: LuckyBag
  currentBagJoined?: boolean | number
  /** Names the event that ended the live. */
  eventId?: Id
}

/** Rooms to go on with, three at a time, after the entry room. */
export const moreRooms = (data: { liveId: Id, labelId: string, current: number, pageSize: number }) =>
  ask<Paged<{ liveId: Id }>>({ url: 'v3/video/front/video/live/liveList', data })

/** Rooms to go on with, in the order of the list that the viewer came from. */
export const nextLiveList = (data: { currentLiveId: Id, enterSource: string, limit: number, sourceQueueToken?: string }) =>
  ask<{ nextLiveIds?: Id[], hasNext?: boolean }>({ url: 'v3/business/front/homepageVideos/nextLiveList', data })
