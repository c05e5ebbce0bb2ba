import type { GoodsRow, Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { ask } from '@/utils/request'

/** A live room in lists. Codes of `liveState`: 1 not started, 2 live, 3 ended and still recorded, 4 a replay, 5 deleted, 6 ended. */
export interface LiveRow {
  liveId: Id
  authorId?: Id
  liveName: string
  liveCover: string
  liveState: number
  liveStateValue: string
  /** 2: blocked by the mall. */
  playState?: number
  viewingNum: number | string
  popularityNum: number
  memberNickname?: string
  memberName?: string
  storeName?: string
  /** Empty until the live stream starts. */
  startTime: string
  liveTrailerTimes?: string
  goodsList: GoodsRow[]
  goodsNum: number
}

export interface Label { labelId: Id, labelName: string }

/** A same-city buyer's location. */
export interface LivePlace { latitude?: Id, longitude?: Id, districtCode?: string, adcode?: string }

/** The labels and a page of rooms. With `sourceQueueToken`, the live room can go on to the next rooms of this list. */
export const liveList = (data: Partial<PageQuery> & LivePlace & { shopType: number, labelId?: Id }) =>
  ask<Omit<Paged<never>, 'list'> & { liveList: LiveRow[], labelList: Label[], sourceQueueToken?: string }>({ url: 'v3/video/front/video/live/list', data })

/** The fields of a live room that other pages use. `replayUrl` contains URLs joined by ",". */
export interface LiveDetail {
  liveId: Id
  liveName: string
  liveCover: string
  liveState: number
  playState?: number
  pullUrl?: string
  m3u8Url?: string
  branchPullUrl?: string
  branchM3u8Url?: string
  replayUrl?: string
}

export const liveDetail = <Detail extends LiveDetail = LiveDetail>(liveId: Id) =>
  ask<Detail>({ url: 'v3/video/front/video/live/playingPage', data: { liveId } })
