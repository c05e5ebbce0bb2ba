import type { GoodsRow, Id, ShopType } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { ask } from '@/utils/request'
import type { LiveState, PlayState } from './codes/live'

export * from './codes/live'

export interface LiveRow {
  liveId: Id
  authorId?: Id
  liveName: string
  liveCover: string
  liveState: LiveState
  liveStateValue: string
  playState?: PlayState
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

/** The labels and a page of live rooms. `sourceQueueToken` identifies this list: a viewer who swipes on in a room gets the next rooms of the list. */
export const liveList = (data: Partial<PageQuery> & LivePlace & { shopType: ShopType, labelId?: Id }) =>
  ask<Omit<Paged<never>, 'list'> & { liveList: LiveRow[], labelList: Label[], sourceQueueToken?: string }>({ url: 'v3/video/front/video/live/list', data })

/** Fields of a live room that are also used outside its own page. `replayUrl` contains URLs joined by ",". */
export interface LiveDetail {
  liveId: Id
  liveName: string
  liveCover: string
  liveState: LiveState
  playState?: PlayState
  pullUrl?: string
  m3u8Url?: string
  branchPullUrl?: string
  branchM3u8Url?: string
  replayUrl?: string
}

export const liveDetail = <Detail extends LiveDetail = LiveDetail>(liveId: Id) =>
  ask<Detail>({ url: 'v3/video/front/video/live/playingPage', data: { liveId } })
