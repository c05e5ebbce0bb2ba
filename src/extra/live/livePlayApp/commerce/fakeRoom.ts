import { createApp, effectScope, reactive } from 'vue'
import { ShopType } from '@/api/goods'
import type { RoomDetail } from '@/api/liveRoom'
import { emptySummary } from '../cartSummary'
import { createListeners, createMoments } from '../moments'
import { liveRoomKey, normalizeSocketPayload, type LiveRoom } from '../room'

type Changeable<T> = { -readonly [Name in keyof T]: T[Name] }

/** A live room for tests: `useLiveRoom()` returns `room`, `hear` fires a socket event, `sent` lists the messages sent. */
export const fakeRoom = (liveDetail: Partial<RoomDetail> = {}) => {
  const { on, tell } = createMoments()
  const heard = createListeners<Record<string, object>>()
  const sent: [event: string, payload: Record<string, unknown>][] = []
  const room: Changeable<LiveRoom> = reactive({
    currentLive: {
      live_id: 1, queueKey: '1', loaded: true, roomStatus: 'playable', statusTitle: '', statusMessage: '', isReplay: false, viewers: 0, likes: 0, given: 0,
      liveDetail: { storeId: 10, shopType: ShopType.Ordinary, ...liveDetail },
    },
    currentShopType: liveDetail.shopType ?? ShopType.Ordinary,
    currentAuthorFollow: false,
    pageVisible: true,
    isConnected: true,
    cart: emptySummary(),
    goodsPanelVisible: false,
    goodsCardVisible: false,
    on,
    hear: heard.on as LiveRoom['hear'],
    send: (event, payload) => {
      if (room.isConnected) sent.push([event, payload])
      return room.isConnected
    },
    goLogin: () => {},
    followAnchor: async () => {},
    comment: async () => true,
    toKefu: () => true,
  })
  const scope = effectScope()
  return {
    room,
    sent,
    tell,
    hear: (event: string, payload?: unknown) => heard.tell(event, normalizeSocketPayload(payload)),
    /** Runs a composable as if inside the room. */
    run: <T>(use: () => T) => createApp({}).provide(liveRoomKey, room).runWithContext(() => scope.run(use)!),
    leave: () => scope.stop(),
  }
}
