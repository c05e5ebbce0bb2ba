import type { Id } from '@/api/goods'
import type { RoomDetail } from '@/api/liveRoom'
import { readJson } from '@/utils/attempt'
import { pause } from '@/utils/common'
import { logError } from './log'
import { endFigures, isReplayReady, markEnded, type Room } from './roomState'
import type { LiveSocket } from './useLiveSocket'
import { steps, type RoomChecks } from './useRoomChecks'
import type { Rooms } from './useRooms'

const endStates = [3, 4, 6]

type StopEvent = Partial<RoomDetail> & { live_id?: Id }

/** Ends a live on the socket event `stop_live`, then loads the final figures and a replay, if there is one. */
export const useLiveEnd = (rooms: Rooms, checks: RoomChecks, socket: LiveSocket) => {
  const { currentLive, isWatched, activateCurrentRoom, showDetail, getLiveInfo } = rooms
  const { fetchLatestRoomDetail, finishCurrentRoomState, applyStoppedRoomDetail } = checks
  const handledStopEventIds = new Set<string>()

  const applyStopLive = (room: Room, event: Partial<RoomDetail>) => {
    const ended = { ...room.liveDetail, ...event, liveState: Number(event.liveState) }
    room.stateInfo = { ...ended, ...endFigures(room.liveDetail, event) }
    if (isReplayReady(ended)) {
      showDetail(room, ended)
    } else {
      room.liveDetail = ended
      markEnded(room)
    }
    finishCurrentRoomState(room)
    if (isReplayReady(ended)) void activateCurrentRoom()
  }

  /** Checks the server repeatedly, as the final figures, and perhaps a replay, come a little later. */
  const verifyLiveEndSnapshot = async (room: Room) => {
    const { reads } = room
    const isOn = () => isWatched(room) && room.reads === reads
    for (const delay of [0, ...steps]) {
      if (delay) await pause(delay)
      const detail = isOn() ? await fetchLatestRoomDetail(room) : undefined
      if (!isOn()) return
      const liveState = Number(detail?.liveState)
      if (detail && ([3, 6].includes(liveState) || isReplayReady(detail))) return applyStopLive(room, detail)
      if (detail && liveState === 5) return applyStoppedRoomDetail(room, detail)
    }
  }

  /** Ends the live on the screen at once. */
  const handleStopLive = (payload: unknown) => {
    const room = currentLive.value
    const event = (typeof payload === 'string' ? readJson<StopEvent>(payload) : payload ?? {}) as StopEvent | undefined
    if (!event) return logError('stop_live_payload', payload)
    const eventId = String(event.eventId ?? '')
    const liveState = Number(event.liveState)
    if (!room || Number(event.liveId ?? event.live_id) !== room.live_id) return
    if (handledStopEventIds.has(eventId) || !endStates.includes(liveState)) return
    if (eventId) handledStopEventIds.add(eventId)
    console.warn('[stop_live check][app]', { liveId: room.live_id, eventId, socketLiveState: event.liveState, receivedAt: new Date().toISOString() })
    applyStopLive(room, event)
    void verifyLiveEndSnapshot(room)
  }
  socket.hear('stop_live', handleStopLive)
  socket.hear('start_live', () => currentLive.value && void getLiveInfo(currentLive.value))
}
