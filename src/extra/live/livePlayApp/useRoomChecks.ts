import { nextTick } from 'vue'
import type { Id } from '@/api/goods'
import { liveDetail } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { readJson } from '@/utils/attempt'
import { logError } from './log'
import type { Moments } from './moments'
import {
  endFigures, getLivePlayCandidates, isAlive, markChecking, markEnded, markFailed, playCandidate, type Room,
} from './roomState'
import type { LiveSocket } from './useLiveSocket'
import { isGood } from './useRoomQueue'
import type { Rooms } from './useRooms'

const stallGrace = 2000
const confirmations = 3
const confirmationPause = 800
const steps = [1000, 3000, 5000, 8000, 12_000, 15_000, 16_000]
const lastStep = 5000
const endStates = [3, 4, 6]

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))
const isReplayReady = ({ liveState, replayUrl }: Partial<RoomDetail>) => Number(liveState) === 4 && Boolean(replayUrl)

type StopEvent = Partial<RoomDetail> & { live_id?: Id }

/**
 * What has become of a room is decided neither by its player alone nor by a single event of the socket: the mall
 * is asked. An answer that doesn't come says nothing.
 */
export const useRoomChecks = (rooms: Rooms, { tell }: Moments, socket: LiveSocket) => {
  const { currentLive, switchingRoom, isCurrentRoom, isWatched, activateCurrentRoom, showDetail } = rooms
  const reading = new Map<number, Promise<RoomDetail | undefined>>()
  const handledStopEventIds = new Set<string>()
  let stall: ReturnType<typeof setTimeout> | undefined

  const readLatest = async ({ live_id: liveId }: Room, retryCount: number) => {
    const answer = await liveDetail<RoomDetail>(liveId).catch((error: unknown) => logError('room_state_check', error))
    const detail = answer && isGood(answer) && answer.data || undefined
    const { liveState, playState } = detail ?? {}
    console.warn('[live state check][app]', { liveId, responseState: answer?.state, liveState, playState, retryCount, checkedAt: new Date().toISOString() })
    return detail
  }
  /** All who ask at one time share the answer. */
  const fetchLatestRoomDetail = (room: Room, retryCount = 0) => {
    const running = reading.get(room.live_id) ?? readLatest(room, retryCount).finally(() => reading.delete(room.live_id))
    reading.set(room.live_id, running)
    return running
  }

  /** The live is over: nothing of it goes on. */
  const finishCurrentRoomState = (room: Room) => {
    room.recheck = undefined
    clearTimeout(stall)
    switchingRoom.value = false
    socket.disconnect()
    tell('close', { hasEnded: true })
  }

  /** Shows what the mall's answer makes of a room that is no longer live. */
  const applyStoppedRoomDetail = (room: Room, detail: RoomDetail) => {
    Object.assign(room.stateInfo, detail)
    const hasOtherCard = Number(detail.playState) === 2 || [1, 5].includes(Number(detail.liveState))
    if (hasOtherCard || isReplayReady(detail)) {
      showDetail(room, detail)
    } else {
      Object.assign(room.liveDetail, detail)
      markEnded(room)
    }
    finishCurrentRoomState(room)
    if (isReplayReady(detail)) void activateCurrentRoom()
  }

  /** The live goes on: its player starts anew, and its own report ends the re-check. */
  const recoverLivingRoom = async (room: Room, detail: RoomDetail) => {
    showDetail(room, { ...room.liveDetail, ...detail })
    if (room.roomStatus !== 'playable') return markChecking(room)
    await nextTick()
    if (isWatched(room) && !socket.isOpen()) void socket.connect(room)
  }

  /** Asks for about a minute, less and less often. */
  const recheck = async (room: Room) => {
    if (room.recheck) return
    const mine = room.recheck = Symbol('re-check')
    const isOn = () => room.recheck === mine && isWatched(room)
    for (const [count, delay] of [...steps, lastStep].entries()) {
      await pause(delay)
      const detail = isOn() ? await fetchLatestRoomDetail(room, count + 1) : undefined
      if (!isOn()) break
      if (detail && !isAlive(detail)) return applyStoppedRoomDetail(room, detail)
      if (count === steps.length) markFailed(room)
      else if (detail) void recoverLivingRoom(room, detail)
    }
    if (room.recheck === mine) room.recheck = undefined
  }

  /** Goes on to the address after the one that failed. */
  const switchRoomCandidate = (room: Room, failed: string, detail?: RoomDetail) => {
    if (detail) {
      Object.assign(room.liveDetail, detail)
      const fresh = getLivePlayCandidates(detail)
      if (fresh.length) room.playCandidates = fresh
    }
    const next = room.playCandidates.indexOf(failed) + 1
    if (next < room.playCandidates.length) {
      playCandidate(room, next)
    } else {
      markChecking(room)
      void recheck(room)
    }
  }

  /** The player failed, or has run dry: is the live over, or only this address? */
  const confirmRoomAfterPlaybackIssue = async (room: Room, hasFailed: boolean) => {
    const { playUrl: failed, reads, starts } = room
    if (hasFailed) markChecking(room)
    const isOn = () => isWatched(room) && room.reads === reads && room.starts === starts && (hasFailed ? room.roomStatus === 'checking' : room.playbackWaiting)
    let detail: RoomDetail | undefined
    for (let attempt = 1; attempt <= confirmations; attempt += 1) {
      if (attempt > 1) await pause(confirmationPause)
      if (!isOn()) return
      detail = await fetchLatestRoomDetail(room)
      if (!isOn()) return
      if (detail && !isAlive(detail)) return applyStoppedRoomDetail(room, detail)
    }
    switchRoomCandidate(room, failed, detail)
  }

  const onVideoPlay = (room: Room) => {
    Object.assign(room, { videoPlay: true, playbackWaiting: false, recheck: undefined })
    if (!isCurrentRoom(room)) return
    switchingRoom.value = false
    clearTimeout(stall)
  }
  const onPause = (room: Room) => Object.assign(room, { videoPlay: false, playbackWaiting: false })
  const onLiveTimeUpdate = (room: Room) => {
    if (room.playbackWaiting) room.playbackWaiting = false
  }

  /** A live that stands still for two seconds is looked after. */
  const onVideoWaiting = (room: Room) => {
    const isStalled = () => isWatched(room) && room.roomStatus === 'playable' && room.videoPlay && !room.isReplay
    if (!isStalled()) return
    room.playbackWaiting = true
    clearTimeout(stall)
    stall = setTimeout(() => isStalled() && room.playbackWaiting && void confirmRoomAfterPlaybackIssue(room, false), stallGrace)
  }

  const handleVideoError = (room: Room) => {
    if (!isWatched(room) || room.roomStatus !== 'playable') return
    if (!room.isReplay) return void confirmRoomAfterPlaybackIssue(room, true)
    const next = room.playCandidateIndex + 1
    if (next < room.playCandidates.length) playCandidate(room, next)
    else markFailed(room)
  }

  /** After the last part of a replay comes the first. */
  const nextSegment = (room: Room) => {
    const next = (room.playCandidateIndex + 1) % room.playCandidates.length
    playCandidate(room, next)
    if (next) msg(L('切换至下一段回放'), undefined, 1800)
  }
  /** A stream that ends may have ended with its live. */
  const onPlayBackEnd = (room: Room) => room.isReplay ? nextSegment(room) : handleVideoError(room)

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

  /** The mall knows the final figures, and perhaps a replay, a little later. */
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

  /** The socket tells that a live is over: it is, at once, for its own room. */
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
  socket.hear('start_live', () => currentLive.value && void rooms.getLiveInfo(currentLive.value))

  return { onVideoPlay, onPause, onLiveTimeUpdate, onVideoWaiting, handleVideoError, onPlayBackEnd }
}
