import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { liveDetail, type LiveState } from '@/api/live'
import { moreRooms, nextLiveList, type RoomDetail } from '@/api/liveRoom'
import { toast } from '@/shell'
import { createMoments } from './moments'
import { normalizeSocketPayload } from './room'
import { applyRoomDetail, createLiveQueueItem, getRoomEndInfo } from './roomState'
import { newRooms, windowOf } from './roomWindow'
import { useLiveEnd } from './useLiveEnd'
import type { LiveSocket } from './useLiveSocket'
import { useLiveStart } from './useLiveStart'
import { usePlayback } from './usePlayback'
import { useRoomChecks } from './useRoomChecks'
import { useRooms } from './useRooms'

vi.mock(import('@/api/live'), async (api) => ({ ...await api(), liveDetail: vi.fn() }))
vi.mock(import('@/api/liveRoom'), () => ({ moreRooms: vi.fn(), nextLiveList: vi.fn() }))
vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), toast: vi.fn() }))

type Detail = Partial<RoomDetail>
const live: Detail = { liveState: 2, pullUrl: 'a', m3u8Url: 'a', branchPullUrl: 'b' }

describe('shows the state of a room', () => {
  it.each<[string, Detail, object]>([
    ['live', live, { roomStatus: 'playable', playUrl: 'a', playCandidates: ['a', 'b'] }],
    ['live without a URL', { liveState: 2, pullUrl: '' }, { roomStatus: 'error', statusTitle: '暂无可用直播地址' }],
    ['not started', { liveState: 1, liveTrailerTimes: '明晚八点' }, { roomStatus: 'waiting', statusMessage: '明晚八点' }],
    ['ended', { liveState: 3 }, { roomStatus: 'ended' }],
    ['ended, with an unknown code', { liveState: 7 as LiveState }, { roomStatus: 'ended' }],
    ['deleted after it was banned', { liveState: 5, playState: 2 }, { roomStatus: 'deleted' }],
    ['a banned replay', { liveState: 4, playState: 2, replayUrl: 'r', forbidReason: '违规' }, { roomStatus: 'banned', statusMessage: '违规', playUrl: '' }],
    ['a replay in parts', { liveState: 4, replayUrl: ' r1 , , r2 ' }, { roomStatus: 'playable', isReplay: true, playCandidates: ['r1', 'r2'] }],
    ['a replay without a URL', { liveState: 4, replayUrl: '' }, { roomStatus: 'error', statusTitle: '暂无可用直播地址' }],
  ])('%s', (_, detail, shown) => {
    const room = createLiveQueueItem(1)
    applyRoomDetail(room, detail)
    expect(room).toMatchObject(shown)
  })
})

it.each([
  [[1], 0, 0, [1]],
  [[1, 2, 3, 4, 5], 0, 0, [1, 2, 3]],
  [[1, 2, 3, 4, 5], 1, 0, [1, 2, 3]],
  [[1, 2, 3, 4, 5], 2, 1, [2, 3, 4]],
  [[1, 2, 3, 4, 5], 4, 2, [3, 4, 5]],
])('keeps of the rooms %j, with the current index %i, up to three from index %i', (history, current, start, ids) =>
  expect(windowOf(history, current)).toEqual({ start, ids }))

it('adds each new room once, and ignores invalid IDs', () => expect(newRooms([1, 2], [2, '3', 3, 0, 'x', 4])).toEqual([3, 4]))

/** The server's responses by room; reading any other room fails. */
let details: Record<number, Detail | undefined>
const reads = () => vi.mocked(liveDetail).mock.calls.length

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  details = { 1: live, 2: live, 3: live, 4: live }
  vi.mocked(liveDetail).mockImplementation(async (id) => {
    const data = details[Number(id)]
    if (!data) throw new Error('lost')
    return { state: 200, msg: '', data } as never
  })
  vi.mocked(moreRooms).mockResolvedValue({ state: 200, msg: '', data: { list: [2, 3, 4].map((liveId) => ({ liveId })), pagination: { current: 1, pageSize: 3, total: 3 } } })
  return () => vi.useRealTimers()
})

/** Opens room 1. `stop` fires the socket's `stop_live` event, `log` lists connections and the ends of visits. */
const open = async (enterSource = '') => {
  const log: string[] = []
  const heard = new Map<string, (payload: unknown) => void>()
  const socket = {
    connect: async ({ live_id }: { live_id: number }) => void log.push(`connect ${live_id}`),
    disconnect: () => void log.push('disconnect'),
    isOpen: () => true,
    hear: (event: string, listener: (payload: unknown) => void) => void heard.set(event, listener),
  } as unknown as LiveSocket
  const moments = createMoments()
  moments.on('close', ({ hasEnded }) => log.push(hasEnded ? 'end' : 'leave'))
  const page = effectScope().run(() => {
    const rooms = useRooms({ live_id: 1, label_id: '', enterSource, sourceQueueToken: 'q', shopType: 1 }, moments, socket)
    const checks = useRoomChecks(rooms, moments, socket)
    useLiveStart(rooms, checks)
    useLiveEnd(rooms, checks, socket)
    return { rooms, ...usePlayback(rooms, checks, socket) }
  })!
  await vi.advanceTimersByTimeAsync(0)
  vi.mocked(liveDetail).mockClear()
  log.length = 0
  return { ...page, log, room: page.rooms.currentLive.value!, stop: (event: unknown) => heard.get('stop_live')!(normalizeSocketPayload(event)) }
}
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

describe('swiping', () => {
  it('disconnects from the room, connects to the next one, and reports the end of the list', async () => {
    const { rooms, log } = await open()
    rooms.disappear(1)
    await pass(0)
    expect(log).toEqual(['disconnect', 'leave', 'connect 2'])
    // The room is read again, but its player isn't restarted.
    expect([reads(), rooms.currentLive.value!.starts]).toEqual([1, 1])
    rooms.disappear(2)
    expect(rooms.liveList.value.map(({ live_id }) => live_id)).toEqual([2, 3, 4])
    expect(toast).not.toHaveBeenCalled()
    rooms.disappear(3)
    expect(toast).toHaveBeenCalledExactlyOnceWith('暂无更多直播', expect.anything())
  })

  it('back to the same room changes nothing', async () => {
    const { rooms, log } = await open()
    rooms.transitionChange()
    rooms.disappear(0)
    await pass(0)
    expect(log).toEqual([])
    expect(rooms.switchingRoom.value).toBe(false)
  })

  it('loads more rooms of the list that the viewer came from, one request at a time', async () => {
    vi.mocked(nextLiveList).mockResolvedValue({ state: 200, msg: '', data: { nextLiveIds: [2, 3], hasNext: true } })
    const { rooms } = await open('LIVE_LIST')
    expect(nextLiveList).toHaveBeenCalledExactlyOnceWith({ currentLiveId: 1, enterSource: 'LIVE_LIST', limit: 3, sourceQueueToken: 'q' })
    rooms.disappear(1)
    rooms.disappear(2)
    expect(nextLiveList).toHaveBeenCalledTimes(2)
    expect(nextLiveList).toHaveBeenLastCalledWith(expect.objectContaining({ currentLiveId: 3 }))
  })

  it('repeats a failed request for more rooms twice', async () => {
    vi.mocked(moreRooms).mockRejectedValue(new Error('lost'))
    await open()
    for (const [ms, times] of [[1199, 1], [1, 2], [2399, 2], [1, 3], [60_000, 3]]) {
      await pass(ms!)
      expect(moreRooms).toHaveBeenCalledTimes(times!)
    }
  })
})

describe('a stalled live', () => {
  it('isn\'t checked if it continues within two seconds', async () => {
    const { room, onVideoWaiting, onLiveTimeUpdate } = await open()
    onVideoWaiting(room)
    await pass(1900)
    onLiveTimeUpdate(room)
    await pass(60_000)
    expect(reads()).toBe(0)
  })

  it('is checked three times, then plays from its next URL', async () => {
    const { room, onVideoWaiting } = await open()
    onVideoWaiting(room)
    await pass(2000)
    expect([reads(), room.playUrl]).toEqual([1, 'a'])
    await pass(1600)
    expect([reads(), room.playUrl, room.roomStatus]).toEqual([3, 'b', 'playable'])
  })
})

describe('a live whose player fails', () => {
  beforeEach(() => void (details[1] = { liveState: 2, pullUrl: 'a' }))

  it('is checked for about a minute, then shows an error', async () => {
    const { room, handleVideoError } = await open()
    handleVideoError(room)
    expect(room).toMatchObject({ roomStatus: 'checking', playUrl: 'a' })
    await pass(1600)
    expect(reads()).toBe(3)
    for (const [index, seconds] of [1, 3, 5, 8, 12, 15, 16, 5].entries()) {
      await pass(seconds * 1000 - 1)
      expect(reads()).toBe(3 + index)
      await pass(1)
    }
    expect([reads(), room.roomStatus, room.statusTitle]).toEqual([11, 'error', '直播播放失败'])
    await pass(60_000)
    expect(reads()).toBe(11)
  })

  it('is no longer checked once it plays again', async () => {
    const { room, handleVideoError, onVideoPlay } = await open()
    handleVideoError(room)
    await pass(2600)
    expect(room.roomStatus).toBe('playable')
    onVideoPlay(room)
    await pass(60_000)
    expect(reads()).toBe(4)
  })

  it.each<[string, Detail, string]>([
    ['over', { liveState: 3 }, 'ended'],
    ['banned', { liveState: 2, playState: 2 }, 'banned'],
    ['postponed', { liveState: 1 }, 'waiting'],
    ['available as a replay', { liveState: 4, replayUrl: 'r' }, 'playable'],
  ])('is shown correctly if it is %s', async (_, detail, status) => {
    const { room, handleVideoError, log } = await open()
    details[1] = detail
    handleVideoError(room)
    await pass(0)
    expect(room.roomStatus).toBe(status)
    expect(log).toEqual(['disconnect', 'end'])
  })

  it('is no longer checked after the viewer has changed rooms or left the page', async () => {
    const { room, rooms, handleVideoError } = await open()
    handleVideoError(room)
    await pass(0)
    rooms.disappear(1)
    await pass(60_000)
    expect(vi.mocked(liveDetail).mock.calls).toEqual([[1], [2]])

    rooms.disappear(0)
    await pass(0)
    expect(room.roomStatus).toBe('playable')
    handleVideoError(room)
    await pass(0)
    rooms.hide()
    const before = reads()
    await pass(60_000)
    expect(reads()).toBe(before)
  })

  it('isn\'t shown as ended if the server can\'t be reached', async () => {
    const { room, handleVideoError } = await open()
    details[1] = undefined
    handleVideoError(room)
    await pass(20_000)
    expect(room.roomStatus).toBe('checking')
  })
})

describe('the end of a live', () => {
  it('is shown at once, and its figures are then updated from the server', async () => {
    details[1] = { ...live, viewingNum: 80 }
    const { room, stop, log } = await open()
    details[1] = undefined
    stop(JSON.stringify({ liveId: '1', eventId: 'e', liveState: 6, playbackTime: '01:02:03', popularityNum: 0 }))
    expect(room.roomStatus).toBe('ended')
    expect(log).toEqual(['disconnect', 'end'])
    expect(getRoomEndInfo(room)).toEqual({ playbackTime: '01:02:03', popularityNum: 0, viewingNum: 80 })
    details[1] = { liveState: 6, viewingNum: 95 }
    await pass(1000)
    expect(getRoomEndInfo(room)).toEqual({ playbackTime: '01:02:03', popularityNum: 0, viewingNum: 95 })
    await pass(60_000)
    expect(reads()).toBe(2)
  })

  it('is followed by the replay as soon as there is one', async () => {
    const { room, stop } = await open()
    details[1] = { liveState: 4 }
    stop({ live_id: 1, liveState: 4 })
    expect(room.roomStatus).toBe('ended')
    await pass(3000)
    details[1] = { liveState: 4, replayUrl: 'r1,r2' }
    await pass(1000)
    expect(room).toMatchObject({ roomStatus: 'playable', isReplay: true, playUrl: 'r1' })
  })

  it.each([
    ['for another room', { liveId: 2, liveState: 3 }],
    ['without a room', { liveState: 3 }],
    ['with the state of a running live', { liveId: 1, liveState: 2 }],
    ['with invalid data', '{'],
  ])('isn\'t shown after an event %s', async (_, event) => {
    const { room, stop } = await open()
    stop(event)
    expect(room.roomStatus).toBe('playable')
  })

  it('is shown only once for the same event', async () => {
    const { room, rooms, stop } = await open()
    stop({ liveId: 1, eventId: 5, liveState: 3 })
    await rooms.getLiveInfo(room)
    stop({ liveId: 1, eventId: 5, liveState: 3 })
    expect(room.roomStatus).toBe('playable')
  })
})

it('plays the parts of a replay in turn, and skips one that fails', async () => {
  details[1] = { liveState: 4, replayUrl: 'r,r,s' }
  const { room, onPlayBackEnd, handleVideoError } = await open()
  onPlayBackEnd(room)
  expect(room).toMatchObject({ playCandidateIndex: 1, starts: 2 })
  expect(toast).toHaveBeenCalledExactlyOnceWith('切换至下一段回放', expect.objectContaining({ duration: 1800 }))
  handleVideoError(room)
  expect(room.playUrl).toBe('s')
  onPlayBackEnd(room)
  expect(room.playCandidateIndex).toBe(0)
  expect(toast).toHaveBeenCalledOnce()
  onPlayBackEnd(room)
  onPlayBackEnd(room)
  handleVideoError(room)
  expect(room.roomStatus).toBe('error')
})

it('plays an announced live once it has begun, and asks the server only while the viewer waits', async () => {
  details[1] = { liveState: 1 }
  const { room, rooms, log } = await open()
  await pass(15_000)
  expect([reads(), room.roomStatus]).toEqual([1, 'waiting'])
  rooms.hide()
  await pass(30_000)
  expect(reads()).toBe(1)
  rooms.show()
  await pass(0)
  details[1] = live
  await pass(15_000)
  expect(room).toMatchObject({ roomStatus: 'playable', playUrl: 'a' })
  expect(log).toEqual(['disconnect', 'connect 1'])
  vi.mocked(liveDetail).mockClear()
  await pass(30_000)
  expect(reads()).toBe(0)
})

it('reloads a room when the page is shown again', async () => {
  const { room, rooms, log } = await open()
  rooms.show()
  rooms.hide()
  expect(log).toEqual(['disconnect'])
  details[1] = { liveState: 6 }
  rooms.show()
  expect(room.roomStatus).toBe('loading_request')
  await pass(0)
  expect(room.roomStatus).toBe('ended')
})

it('continues a replay where the viewer left it', async () => {
  details[1] = { liveState: 4, replayUrl: 'r,s' }
  const { room, rooms, onPlayBackEnd } = await open()
  rooms.show()
  onPlayBackEnd(room)
  rooms.hide()
  expect(room.videoPlay).toBe(false)
  rooms.show()
  await pass(0)
  expect(room).toMatchObject({ playUrl: 's', starts: 2, videoPlay: true })
})
