import { computed } from 'vue'
import { ShopType } from '@/api/goods'
import { useFollow } from '@/extra/component/useFollow'
import { openPage, replacePage, stack } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { goLogin } from '@/utils/goLogin'
import { prepareChat } from '@/utils/storeChat'
import type { Entry } from './entry'
import type { Rooms } from './useRooms'

/** Opens a page over the room, or in place of the room when more than `limit` pages are open. */
const openWithin = (limit: number, path: string, query: Record<string, unknown>) =>
  (stack.length > limit ? replacePage : openPage)(path, query)

/** A viewer's further actions in a room: log in, follow, open the streamer's page, chat with the store. */
export const useRoomActions = (entry: Entry, { currentLive, liveList }: Rooms) => {
  const detail = computed(() => currentLive.value?.liveDetail ?? {})

  const currentShopType = computed(() => {
    const type = detail.value.shopType || entry.shopType
    if (type === ShopType.SameCity) return type
    return type || currentLive.value?.loaded ? ShopType.Ordinary : 0
  })

  /** The login leads back to this page, where a half-written comment is still there. */
  const askLogin = () => void goLogin()

  const follow = useFollow(() => liveList.value.map(({ liveDetail }) => liveDetail))
  /** Follows or unfollows the streamer. */
  const collect = async () => {
    if (!useStore().hasLogin) askLogin()
    else await follow(detail.value, currentLive.value?.live_id)
  }

  const goLiveUserCenter = () => openWithin(4, '/extra/user/my', { author_id: detail.value.authorId })

  const toKefu = () => {
    const { storeId, storeName } = detail.value
    if (!useStore().hasLogin) askLogin()
    else if (!storeId) msg(L('店铺信息不完整'))
    else {
      prepareChat({ storeId, storeName }, 'goods_sd1')
      if (openWithin(8, '/standard/chat/detail', { vid: storeId })) return true
      msg(L('跳转失败，请稍后重试'))
    }
    return false
  }

  return {
    currentShopType,
    currentAuthorFollow: computed(() => Boolean(detail.value.isFollow)),
    askLogin, collect, goLiveUserCenter, toKefu,
  }
}
