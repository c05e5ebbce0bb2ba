import { nextTick } from 'vue'
import type { RoomDetail } from '@/api/liveRoom'
import { L } from '@/utils/base'
import { msg, pause } from '@/utils/common'
import { getLivePlayCandidates, isAlive, markChecking, markFailed, playCandidate, type Room } from './roomState'
import type { LiveSocket } from './useLiveSocket'
import { steps, type RoomChecks } from './useRoomChecks'
import type { Rooms } from './useRooms'

const stallGrace = 2000
const confirmations = 3
const confirmationPause = 800
const lastStep = 5000

/** Keeps a room playing: handles the player's events, such as stalls and errors. */
export const usePlayback = (rooms: Rooms, { fetchLatestRoomDetail, applyStoppedRoomDetail }: RoomChecks, socket: LiveSocket) => {
  const { switchingRoom, isCurrentRoom, isWatched, showDetail } = rooms
  let stall: ReturnType<typeof setTimeout> | undefined

  /** Restarts the player of a live stream that is still running. The room shows "checking" until the video plays. */
  const recoverLivingRoom = async (room: Room, detail: RoomDetail) => {
    markChecking(room)
    showDetail(room, { ...room.liveDetail, ...detail })
    if (room.roomStatus !== 'playable') return markChecking(room)
    await nextTick()
    if (isWatched(room) && !socket.isOpen()) void socket.connect(room)
  }

  /** Checks with the server whether the live stream still runs: for about a minute, at growing intervals. */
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

  /** Switches to the URL after the one that failed. */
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

  /** After an error or a stall: finds out whether the live stream is over, or only this URL fails. */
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
  const onPause = (room: Room) => {
    Object.assign(room, { videoPlay: false, playbackWaiting: false })
    // Shows the play button, which is hidden while `switchingRoom` is true: autoplay may be blocked.
    if (isCurrentRoom(room)) switchingRoom.value = false
  }
  const onLiveTimeUpdate = (room: Room) => {
    if (room.playbackWaiting) room.playbackWaiting = false
  }

  /** Checks a live stream that has stalled for two seconds. */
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

  /** Plays the next part of a replay; after the last part, the first again. */
  const nextSegment = (room: Room) => {
    const next = (room.playCandidateIndex + 1) % room.playCandidates.length
    playCandidate(room, next)
    if (next) msg(L('切换至下一段回放'), undefined, 1800)
  }
  /** The end of a video may be the end of the live stream: it is checked like an error. */
  const onPlayBackEnd = (room: Room) => room.isReplay ? nextSegment(room) : handleVideoError(room)

  return { onVideoPlay, onPause, onLiveTimeUpdate, onVideoWaiting, handleVideoError, onPlayBackEnd }
}
