import { isAmong } from '@/api/codes/code'
import { LiveState, PlayState } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import type { Moments } from './moments'
import { readRoom } from './readRoom'
import { isReplayReady, markEnded, type Room } from './roomState'
import type { LiveSocket } from './useLiveSocket'
import { isGood } from './useRoomQueue'
import type { Rooms } from './useRooms'

/** In ms: pauses between the requests while a room's state is unclear. */
export const steps = [1000, 3000, 5000, 8000, 12_000, 15_000, 16_000]

/**
 * Checks a room's state with the server, as neither the player nor a single socket event is reliable enough.
 * A lost response changes nothing.
 */
export const useRoomChecks = ({ switchingRoom, activateCurrentRoom, showDetail }: Rooms, { tell }: Moments, socket: LiveSocket) => {
  const reading = new Map<number, Promise<RoomDetail | undefined>>()

  const readLatest = async (room: Room, retryCount: number) => {
    const answer = await readRoom(room, 'room_state_check')
    const detail = answer && isGood(answer) && answer.data || undefined
    const { liveState, playState } = detail ?? {}
    console.warn('[live state check][app]', { liveId: room.live_id, responseState: answer?.state, liveState, playState, retryCount, checkedAt: new Date().toISOString() })
    return detail
  }
  /** Simultaneous calls share one request. */
  const fetchLatestRoomDetail = (room: Room, retryCount = 0) => {
    const running = reading.get(room.live_id) ?? readLatest(room, retryCount).finally(() => reading.delete(room.live_id))
    reading.set(room.live_id, running)
    return running
  }

  /** Cleans up after the end of a live stream: cancels the next check of its state, closes the socket and hides the overlays. */
  const finishCurrentRoomState = (room: Room) => {
    room.recheck = undefined
    switchingRoom.value = false
    socket.disconnect()
    tell('close', { hasEnded: true })
  }

  /** Shows the replay of a live stream that is over, or its final figures. `hasOtherCard`: the room shows another notice instead of the figures. */
  const showEnd = (room: Room, detail: Partial<RoomDetail>, hasOtherCard = false) => {
    if (hasOtherCard || isReplayReady(detail)) {
      showDetail(room, detail)
    } else {
      Object.assign(room.liveDetail, detail)
      markEnded(room)
    }
    finishCurrentRoomState(room)
    if (isReplayReady(detail)) void activateCurrentRoom()
  }
  /** Shows a room whose live stream is over, with the server's latest details. */
  const applyStoppedRoomDetail = (room: Room, detail: RoomDetail) => {
    Object.assign(room.stateInfo, detail)
    showEnd(room, detail, detail.playState === PlayState.Blocked || isAmong(detail.liveState, LiveState.Announced, LiveState.Deleted))
  }

  return { fetchLatestRoomDetail, showEnd, applyStoppedRoomDetail }
}
export type RoomChecks = ReturnType<typeof useRoomChecks>
