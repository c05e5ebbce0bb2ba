import { computed, nextTick, ref, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import type { RoomDetail } from '@/api/liveRoom'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Entry } from './entry'
import type { Moments } from './moments'
import { readRoom } from './readRoom'
import { logError } from './room'
import { applyRoomDetail, createLiveQueueItem, playCandidate, setRoomState, type Room } from './roomState'
import { newRooms, windowOf } from './roomWindow'
import type { LiveSocket } from './useLiveSocket'
import { isGood, useRoomQueue } from './useRoomQueue'

/**
 * The rooms that the viewer swipes through. Only the current room plays and has a socket connection. The data of its
 * neighbours is loaded in advance.
 */
export const useRooms = (entry: Entry, { tell }: Moments, socket: Pick<LiveSocket, 'connect' | 'disconnect'>) => {
  const historyLiveIds = ref([entry.live_id])
  const historyCurrentIndex = ref(0)
  const liveList = shallowRef<Room[]>([])
  const currentLive = computed(() => liveList.value.find(({ live_id }) => live_id === historyLiveIds.value[historyCurrentIndex.value]))
  const pageVisible = ref(true)
  /** True from the start of a swipe until the room on the screen plays or is paused. */
  const switchingRoom = ref(false)
  let noMoreLiveToastShown = false

  const isCurrentRoom = (room: Room) => room === currentLive.value
  /** Whether the room is on the screen. Checks of a room end as soon as it isn't. */
  const isWatched = (room: Room) => isCurrentRoom(room) && pageVisible.value

  const activateCurrentRoom = async () => {
    await nextTick()
    const room = currentLive.value
    if (!room?.loaded || !pageVisible.value) return
    if (room.roomStatus === 'playable' && !room.isReplay) void socket.connect(room)
    tell('activate')
  }

  const showDetail = (room: Room, detail: Partial<RoomDetail>) => {
    applyRoomDetail(room, detail)
    if (isCurrentRoom(room)) tell('detail')
  }

  /** Reloads a room. With `isShown` its present state stays visible meanwhile. */
  const getLiveInfo = async (room: Room, isShown = false) => {
    const reads = ++room.reads
    room.recheck = undefined
    if (!isShown) setRoomState(room, 'loading_request', L('直播加载中...'))
    const answer = await readRoom(room, 'room_detail')
    if (!liveList.value.includes(room) || room.reads !== reads) return
    if (answer && isGood(answer) && answer.data) {
      showDetail(room, answer.data)
    } else if (room.roomStatus !== 'playable') {
      room.loaded = true
      setRoomState(room, 'error', L('直播信息加载失败'), L('请检查网络后重试'))
    }
    if (isCurrentRoom(room)) await activateCurrentRoom()
  }

  const syncLiveWindow = () => {
    const { ids } = windowOf(historyLiveIds.value, historyCurrentIndex.value)
    liveList.value = ids.map((id) => liveList.value.find(({ live_id }) => live_id === id) ?? createLiveQueueItem(id))
    for (const room of liveList.value) if (room.roomStatus === 'loading') void getLiveInfo(room)
  }

  const appendLiveList = (ids: Id[]) => {
    const added = newRooms(historyLiveIds.value, ids)
    if (!added.length) return
    noMoreLiveToastShown = false
    historyLiveIds.value.push(...added)
    syncLiveWindow()
  }
  const { getLiveList, liveHasmore } = useRoomQueue(entry, appendLiveList, () => pageVisible.value)

  const getMoreVideo = async () => {
    try {
      await getLiveList()
    } catch (error) {
      logError('load_more', error)
      msg(L('直播列表加载失败，请重试'))
    }
  }

  const showNoMoreLiveTip = () => {
    const isLast = historyCurrentIndex.value === historyLiveIds.value.length - 1
    if (liveHasmore() || noMoreLiveToastShown || !isLast) return
    noMoreLiveToastShown = true
    msg('暂无更多直播')
  }

  /** Called repeatedly during a swipe. */
  const transitionChange = () => {
    if (switchingRoom.value) return
    switchingRoom.value = true
    tell('drag')
  }

  /** Called when a swipe has ended. `index`: position of the visible room in `historyLiveIds`. */
  const disappear = (index: number) => {
    if (index === historyCurrentIndex.value) {
      switchingRoom.value = false
      return
    }
    socket.disconnect()
    tell('close', { hasEnded: false })
    historyCurrentIndex.value = index
    const isNearEnd = historyLiveIds.value.length - 1 - index <= 1
    syncLiveWindow()
    const room = currentLive.value!
    if (room.loaded) {
      // The room's data was loaded in advance. Since then, the live stream or a lucky bag may have begun or ended.
      room.videoPlay = room.roomStatus === 'playable'
      void getLiveInfo(room, true)
    }
    if (isNearEnd && liveHasmore()) void getMoreVideo()
    showNoMoreLiveTip()
  }

  /** Pauses or resumes a replay; a paused live stream continues with the current moment. */
  const chansgedd = () => {
    const room = currentLive.value!
    if (room.isReplay) room.videoPlay = !room.videoPlay
    else playCandidate(room, room.playCandidateIndex)
  }

  let isBegun = false
  const show = () => {
    pageVisible.value = true
    const room = currentLive.value
    if (isBegun && room) {
      // A replay continues where the viewer left it. A live stream is started again, so that it continues with the current moment.
      const continues = room.isReplay && room.roomStatus === 'playable'
      if (continues) room.videoPlay = true
      void getLiveInfo(room, continues)
      tell('return')
    }
    isBegun = true
  }
  const hide = () => {
    pageVisible.value = false
    if (currentLive.value) Object.assign(currentLive.value, { videoPlay: false, playbackWaiting: false })
    socket.disconnect()
    tell('hide')
  }

  syncLiveWindow()
  getLiveList().catch((error) => logError('initial_list', error))
  return {
    historyLiveIds, historyCurrentIndex, liveList, currentLive, pageVisible, switchingRoom,
    isCurrentRoom, isWatched, activateCurrentRoom, showDetail, getLiveInfo, transitionChange, disappear, chansgedd, show, hide,
  }
}
export type Rooms = ReturnType<typeof useRooms>
