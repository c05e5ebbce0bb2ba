import type { App } from 'vue'
import { getCurLanguage } from '@/utils/base'
import {
  back, checkPaginationHasMore, copy, formatChatTime, formatPercent, formatW, getPartNumber, kvrCommonTip, livePlayNav, phoneCall,
  replaceConByPosition, videoPlayNav,
} from '@/utils/common'
import { asset, avatar, imageOr, imageUrl } from '@/utils/imageUrl'

/** Helpers available in every template. Scripts import them instead. */
const instanceHelpers = {
  $L: getCurLanguage,
  $imageUrl: imageUrl,
  $asset: asset,
  $imageOr: imageOr,
  $avatar: avatar,
  $getPartNumber: getPartNumber,
  $formatW: formatW,
  $formatPercent: formatPercent,
  $formatChatTime: formatChatTime,
  $replaceConByPosition: replaceConByPosition,
  $checkPaginationHasMore: checkPaginationHasMore,
  $kvrCommonTip: kvrCommonTip,
  $livePlayNav: livePlayNav,
  $videoPlayNav: videoPlayNav,
  $phoneCall: phoneCall,
  $copy: copy,
  $back: back,
}

export const installHelpers = (app: App) => void Object.assign(app.config.globalProperties, instanceHelpers)

type Helpers = typeof instanceHelpers

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface ComponentCustomProperties extends Helpers {}
}
