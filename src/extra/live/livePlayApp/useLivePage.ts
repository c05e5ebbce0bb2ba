import { provide, reactive } from 'vue'
import { keepScreenOn, onHide, onShow, onUnload } from '@/shell'
import { emptySummary } from './cartSummary'
import type { Entry } from './entry'
import { createMoments } from './moments'
import { liveRoomKey, type LiveRoom } from './room'
import { useComments } from './useComments'
import { useLikes } from './useLikes'
import { useLiveEnd } from './useLiveEnd'
import { useLiveSocket } from './useLiveSocket'
import { useLiveStart } from './useLiveStart'
import { usePlayback } from './usePlayback'
import { useRoomActions } from './useRoomActions'
import { useRoomChecks } from './useRoomChecks'
import { useRooms } from './useRooms'

/** Creates and connects all parts of a page with live rooms. */
export const useLivePage = (entry: Entry) => {
  const moments = createMoments()
  const socket = useLiveSocket(moments)
  const rooms = useRooms(entry, moments, socket)
  const checks = useRoomChecks(rooms, moments, socket)
  const playback = usePlayback(rooms, checks, socket)
  useLiveStart(rooms, checks)
  useLiveEnd(rooms, checks, socket)
  const actions = useRoomActions(entry, rooms)
  const { currentLive, pageVisible } = rooms
  const { currentShopType, currentAuthorFollow, askLogin, collect, toKefu } = actions

  const room: LiveRoom = reactive({
    currentLive,
    currentShopType,
    currentAuthorFollow,
    pageVisible,
    isConnected: socket.isConnected,
    cart: emptySummary(),
    goodsPanelVisible: false,
    goodsCardVisible: false,
    on: moments.on,
    hear: socket.hear,
    send: socket.send,
    goLogin: askLogin,
    followAnchor: async () => {
      if (!currentAuthorFollow.value) await collect()
    },
    comment: (text: string) => comments.publishComment(text),
    toKefu,
  })
  const comments = useComments(room)
  const likes = useLikes(room)
  provide(liveRoomKey, room)

  moments.on('close', ({ hasEnded }) => {
    if (!hasEnded) room.cart = emptySummary()
  })

  onShow(() => {
    rooms.show()
    keepScreenOn('live', true)
  })
  onHide(() => {
    rooms.hide()
    keepScreenOn('live', false)
  })
  // Lets the screen turn off. If the previous page is a live room, too, its `onShow` keeps the screen on again.
  onUnload(() => {
    pageVisible.value = false
    keepScreenOn('live', false)
  })

  return { room, rooms, playback, actions, comments, likes }
}
