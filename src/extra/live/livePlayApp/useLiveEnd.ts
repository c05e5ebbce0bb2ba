import { isAmong } from '@/api/codes/code'
import type { Id } from '@/api/goods'
import { LiveState } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import { pause } from '@/utils/common'
import { endFigures, isReplayReady, type Room } from './roomState'
import type { LiveSocket } from './useLiveSocket'
import { steps, type RoomChecks } from './useRoomChecks'
import type { Rooms } from './useRooms'

type StopEvent = Partial<RoomDetail> & { live_id?: Id }

/** Ends a live stream on the socket event `stop_live`, then loads the final figures and a replay, if there is one. */
export const useLiveEnd = (rooms: Rooms, checks: RoomChecks, socket: LiveSocket) => {
  const { currentLive, isWatched, getLiveInfo } = rooms
  const { fetchLatestRoomDetail, showEnd, applyStoppedRoomDetail } = checks
  const handledStopEventIds = new Set<string>()

  const applyStopLive = (room: Room, event: Partial<RoomDetail>) => {
    const ended = { ...room.liveDetail, ...event }
    room.stateInfo = { ...ended, ...endFigures(room.liveDetail, event) }
    showEnd(room, ended)
  }

  /** Checks the server repeatedly, as the final figures and the replay are available only a little later. */
  const verifyLiveEndSnapshot = async (room: Room) => {
    const { reads } = room
    const isOn = () => isWatched(room) && room.reads === reads
    for (const delay of [0, ...steps]) {
      if (delay) await pause(delay)
      const detail = isOn() ? await fetchLatestRoomDetail(room) : undefined
      if (!isOn()) return
      if (detail && (isAmong(detail.liveState, LiveState.Recorded, LiveState.Ended) || isReplayReady(detail))) return applyStopLive(room, detail)
      if (detail?.liveState === LiveState.Deleted) return applyStoppedRoomDetail(room, detail)
    }
  }

  /** Ends the live stream on the screen at once. */
  const handleStopLive = (event: StopEvent) => {
    const room = currentLive.value
    const eventId = String(event.eventId ?? '')
    if (!room || Number(event.liveId ?? event.live_id) !== room.live_id) return
    if (handledStopEventIds.has(eventId) || !isAmong(event.liveState, LiveState.Recorded, LiveState.Replay, LiveState.Ended)) return
    if (eventId) handledStopEventIds.add(eventId)
    console.warn('[stop_live check][app]', { liveId: room.live_id, eventId, socketLiveState: event.liveState, receivedAt: new Date().toISOString() })
    applyStopLive(room, event)
    void verifyLiveEndSnapshot(room)
  }
  socket.hear('stop_live', handleStopLive)
  socket.hear('start_live', () => currentLive.value && void getLiveInfo(currentLive.value))
}
