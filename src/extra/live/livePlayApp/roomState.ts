import { reactive } from 'vue'
import { LiveState, PlayState } from '@/api/live'
import type { EndFigures, RoomDetail } from '@/api/liveRoom'
import { L } from '@/utils/base'
import { playlistsFirst } from '@/utils/stream'
import type { LiveQueueItem, RoomStatus } from './room'

/** A room with the state of its player. */
export interface Room extends LiveQueueItem {
  /** URLs of the live stream, the best first, or the parts of a replay in order. */
  playCandidates: string[]
  playCandidateIndex: number
  playUrl: string
  /** Number of player starts: each new start loads the video again, even from the same URL. */
  starts: number
  /** The video plays, or is about to. */
  videoPlay: boolean
  /** Whether the live stream's video has stopped because data is missing. */
  playbackWaiting: boolean
  /** Final figures of the live stream, collected from several responses: each may lack some of them. */
  stateInfo: Partial<RoomDetail>
  /** Number of loads of this room: responses and checks from before the latest load are dropped. */
  reads: number
  /** Set while a room that doesn't play is being re-checked; each re-check has its own symbol. */
  recheck?: symbol
}

let lastStay = 0

export const createLiveQueueItem = (live_id: number): Room => reactive({
  live_id,
  queueKey: `${live_id}_${++lastStay}`,
  liveDetail: {},
  loaded: false,
  roomStatus: 'loading',
  statusTitle: L('直播加载中...'),
  statusMessage: '',
  isReplay: false,
  playCandidates: [],
  playCandidateIndex: 0,
  playUrl: '',
  starts: 0,
  videoPlay: true,
  playbackWaiting: false,
  viewers: '--',
  likes: '--',
  given: 0,
  stateInfo: {},
  reads: 0,
})

/** Sets any state except "playable". The player keeps its URL only while the room is being checked. */
export const setRoomState = (room: Room, roomStatus: Exclude<RoomStatus, 'playable'>, statusTitle: string, statusMessage = '') => {
  Object.assign(room, { roomStatus, statusTitle, statusMessage, videoPlay: false, playbackWaiting: false })
  if (roomStatus !== 'checking') room.playUrl = ''
}

export const markChecking = (room: Room) => setRoomState(room, 'checking', L('直播状态确认中...'))
export const markEnded = (room: Room) => setRoomState(room, 'ended', L('直播已结束'))
export const markFailed = (room: Room) => setRoomState(room, 'error', L('直播播放失败'))

/** Starts the player with one of the room's URLs. */
export const playCandidate = (room: Room, index: number) => Object.assign(room, {
  roomStatus: 'playable',
  statusTitle: '',
  statusMessage: '',
  playCandidateIndex: index,
  playUrl: room.playCandidates[index],
  starts: room.starts + 1,
  videoPlay: true,
  playbackWaiting: false,
} satisfies Partial<Room>)

export const getLivePlayCandidates = ({ pullUrl, m3u8Url, branchPullUrl, branchM3u8Url }: Partial<RoomDetail>) =>
  playlistsFirst(pullUrl, m3u8Url, branchPullUrl, branchM3u8Url)

const replayParts = (replayUrl = '') => replayUrl.split(',').map((part) => part.trim()).filter(Boolean)

const setPlayableRoom = (room: Room, candidates: string[], isOn: boolean) => {
  room.playCandidates = candidates
  if (!candidates.length) setRoomState(room, 'error', L('暂无可用直播地址'))
  else if (!isOn) playCandidate(room, 0)
}

/** Applies a room's detail from the server. A live stream or replay that is already playing isn't restarted. */
export const applyRoomDetail = (room: Room, detail: Partial<RoomDetail>) => {
  const { liveState } = detail
  const isOn = room.roomStatus === 'playable' && room.liveDetail.liveState === liveState
  Object.assign(room, {
    liveDetail: { ...detail },
    loaded: true,
    isReplay: liveState === LiveState.Replay,
    viewers: detail.viewingNum || detail.clickNum || 0,
    likes: detail.popularityNum || detail.likeNum || 0,
    // Removes the final figures if the live stream is running again.
    ...liveState === LiveState.Live && { stateInfo: {} },
  } satisfies Partial<Room>)
  if (liveState === LiveState.Deleted) setRoomState(room, 'deleted', L('该直播已被删除'))
  else if (detail.playState === PlayState.Blocked) setRoomState(room, 'banned', L('该直播已被禁止'), detail.forbidReason)
  else if (liveState === LiveState.Announced) setRoomState(room, 'waiting', L('直播尚未开始'), detail.liveTrailerTimes)
  else if (liveState === LiveState.Replay) setPlayableRoom(room, replayParts(detail.replayUrl), isOn)
  else if (liveState === LiveState.Live) setPlayableRoom(room, getLivePlayCandidates(detail), isOn)
  else markEnded(room)
}

export const isAlive = ({ liveState, playState }: RoomDetail) => liveState === LiveState.Live && playState !== PlayState.Blocked

export const isReplayReady = ({ liveState, replayUrl }: Partial<RoomDetail>) => liveState === LiveState.Replay && Boolean(replayUrl)

/** Comments and likes are possible only while a live stream plays. */
export const canInteract = (room: LiveQueueItem | undefined) =>
  room?.roomStatus === 'playable' && !room.isReplay && room.liveDetail.liveState === LiveState.Live

/** Whether the comment field is disabled. Before the live stream starts, viewers can already write a comment, but not send it. */
export const showTalkDisabled = (room: LiveQueueItem) => room.roomStatus !== 'waiting' && !canInteract(room)

/** Final figures of a live stream; figures missing in the event stay as they were. */
export const endFigures = (before: EndFigures, event: EndFigures) => ({
  playbackTime: event.playbackTime || event.liveDuration || before.playbackTime || before.liveDuration || '--',
  popularityNum: event.popularityNum ?? before.popularityNum ?? 0,
  viewingNum: event.viewingNum ?? before.viewingNum ?? 0,
})

export const getRoomEndInfo = ({ liveDetail, stateInfo }: Room) => endFigures(liveDetail, stateInfo)
