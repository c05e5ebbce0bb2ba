import type { DecoItem } from '@/utils/decoLink'

/** A live room or a video, as a block holds it. */
export interface MediaItem extends DecoItem {
  liveCover?: string
  liveName?: string
  viewingNum?: number | string
  /** A `LiveState` code. */
  liveState?: number | string
  /** Replaces the default label, such as "直播中" for a live stream. */
  stateText?: string
  videoImage?: string
  videoName?: string
  clickNum?: number | string
  introduction?: string
  memberAvatar?: string
  memberNickname?: string
  memberName?: string
}

/** Cover, name and number of viewers of a live room or a video. */
export const shownOf = (item: MediaItem, isLive: boolean) => isLive
  ? { cover: item.liveCover, name: item.liveName, viewers: item.viewingNum ?? 0 }
  : { cover: item.videoImage, name: item.videoName, viewers: item.clickNum ?? 0 }
