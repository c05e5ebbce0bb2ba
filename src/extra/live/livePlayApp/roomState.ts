import { reactive } from 'vue'
import type { EndFigures, RoomDetail } from '@/api/liveRoom'
import { L } from '@/utils/base'
import { playlistsFirst } from '@/utils/stream'
import type { LiveQueueItem, RoomStatus } from './room'

/** A room with what its player needs. */
export interface Room extends LiveQueueItem {
  /** A live's addresses, the best first, or a replay's parts in order. */
  playCandidates: string[]
  playCandidateIndex: number
  playUrl: string
  /** Rises with every start of the player: the same address may have to be loaded again. */
  starts: number
  /** It plays, or has been told to. */
  videoPlay: boolean
  /** It has run dry and not gone on since. */
  playbackWaiting: boolean
  /** How the live ended, as first told; the detail read later may know less. */
  stateInfo: Partial<RoomDetail>
  /** How often the mall was asked what to show: what belongs to an earlier answer is void. */
  reads: number
  /** The re-check that watches over a room that doesn't play. */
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

/** Any state but playing; only while the room is being checked does the player keep its address. */
export const setRoomState = (room: Room, roomStatus: Exclude<RoomStatus, 'playable'>, statusTitle: string, statusMessage = '') => {
  Object.assign(room, { roomStatus, statusTitle, statusMessage, videoPlay: false, playbackWaiting: false })
  if (roomStatus !== 'checking') room.playUrl = ''
}

export const markChecking = (room: Room) => setRoomState(room, 'checking', L('直播状态确认中...'))
export const markEnded = (room: Room) => setRoomState(room, 'ended', L('直播已结束'))
export const markFailed = (room: Room) => setRoomState(room, 'error', L('直播播放失败'))

/** Starts the player with one of the room's addresses. */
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

/** The mall's word on a room decides what it shows. A live or replay that plays already goes on. */
export const applyRoomDetail = (room: Room, detail: Partial<RoomDetail>) => {
  const liveState = Number(detail.liveState)
  const isOn = room.roomStatus === 'playable' && Number(room.liveDetail.liveState) === liveState
  Object.assign(room, {
    liveDetail: { ...detail },
    loaded: true,
    isReplay: liveState === 4,
    viewers: detail.viewingNum || detail.clickNum || 0,
    likes: detail.popularityNum || detail.likeNum || 0,
    // What was told of an earlier end is void once the live goes on.
    ...liveState === 2 && { stateInfo: {} },
  } satisfies Partial<Room>)
  if (liveState === 5) setRoomState(room, 'deleted', L('该直播已被删除'))
  else if (Number(detail.playState) === 2) setRoomState(room, 'banned', L('该直播已被禁止'), detail.forbidReason)
  else if (liveState === 1) setRoomState(room, 'waiting', L('直播尚未开始'), detail.liveTrailerTimes)
  else if (liveState === 4) setPlayableRoom(room, replayParts(detail.replayUrl), isOn)
  else if (liveState === 2) setPlayableRoom(room, getLivePlayCandidates(detail), isOn)
  else markEnded(room)
}

export const isAlive = ({ liveState, playState }: RoomDetail) => Number(liveState) === 2 && Number(playState) !== 2

export const isReplayReady = ({ liveState, replayUrl }: Partial<RoomDetail>) => Number(liveState) === 4 && Boolean(replayUrl)

/** Comments and likes need a live that plays. */
export const canInteract = (room: LiveQueueItem | undefined) =>
  room?.roomStatus === 'playable' && !room.isReplay && Number(room.liveDetail.liveState) === 2

/** An announced room lets people write already, though not yet send. */
export const showTalkDisabled = (room: LiveQueueItem) => room.roomStatus !== 'waiting' && !canInteract(room)

/** The figures with which a live ended; what the event doesn't tell is as it was before. */
export const endFigures = (before: EndFigures, event: EndFigures) => ({
  playbackTime: event.playbackTime || event.liveDuration || before.playbackTime || before.liveDuration || '--',
  popularityNum: event.popularityNum ?? before.popularityNum ?? 0,
  viewingNum: event.viewingNum ?? before.viewingNum ?? 0,
})

/** What the end card shows. */
export const getRoomEndInfo = ({ liveDetail, stateInfo }: Room) => {
  const { playbackTime, liveDuration, popularityNum, viewingNum } = { ...liveDetail, ...stateInfo }
  return { playbackTime: playbackTime || liveDuration || '--', popularityNum: popularityNum || 0, viewingNum: viewingNum || 0 }
}
