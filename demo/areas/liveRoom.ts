import type { Socket } from 'socket.io'
import { LiveState } from '@/api/codes/live'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import type { Live } from '../records'
import { authorOf, isFan, liveQueue, liveRoom, liveRooms, liveRow, queueOfToken } from '../rules/media'
import { ownerOf } from '../tokens'
import { currentBag } from './liveBag'

const liveOf = (mall: Mall, id: unknown) => mall.lives.find(({ liveId }) => liveId === Number(id)) ?? refuse('直播不存在')

const lengthText = ({ startTime = 0, endTime }: Live, now: number) => {
  const seconds = Math.floor(((endTime ?? now) - startTime) / 1000)
  return [seconds / 3600, seconds / 60 % 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')
}

/** State, replay and figures of a live stream. */
const endOf = (mall: Mall, live: Live) => ({
  liveState: live.liveState,
  replayUrl: live.replays.join(),
  playbackTime: live.endTime ? lengthText(live, mall.clock.now()) : '',
  popularityNum: live.popularityNum,
  viewingNum: live.viewingNum,
})

/** Data of the live room page. The stream URLs are empty unless the live stream is running. */
const playingPage = ({ mall, data, visitor }: Context) => {
  const live = liveOf(mall, data.liveId)
  const { goodsList: _goods, ...row } = liveRow(mall, live)
  const [pullUrl = '', m3u8Url = ''] = live.liveState === LiveState.Live ? live.streams : []
  const anchor = live.authorId ? authorOf(mall, live.authorId) : undefined
  return {
    ...row,
    ...endOf(mall, live),
    pullUrl,
    m3u8Url,
    branchPullUrl: pullUrl,
    branchM3u8Url: m3u8Url,
    forbidReason: live.forbidReason,
    author: anchor && { authorId: anchor.authorId, memberName: anchor.memberName, memberNickname: anchor.memberNickname },
    isSelf: anchor && anchor.authorId === visitor?.memberId ? 1 : 0,
    isFollow: isFan(mall, live.authorId, visitor),
    storeId: live.storeId,
    shopType: live.shopType,
    liveNotice: live.liveNotice,
    goodsSlideshowStatus: live.hasSlideshow ? 1 : 0,
    ...currentBag(mall, live.liveId, visitor),
  }
}

/** The next rooms in the viewer's list after the current one, at most `limit`. */
const nextLiveList = ({ mall, data }: Context) => {
  const queue = queueOfToken(mall, data.sourceQueueToken)
  const from = queue.findIndex(({ liveId }) => liveId === Number(data.currentLiveId)) + 1
  const to = from + Number(data.limit)
  return { nextLiveIds: queue.slice(from, to).map(({ liveId }) => liveId), hasNext: to < queue.length }
}

/** Other live rooms with the same type of store. */
const moreRooms = ({ mall, data }: Context) => {
  const { shopType } = liveOf(mall, data.liveId)
  return paged(liveQueue(mall, shopType, Number(data.labelId) || -1), data, ({ liveId }) => ({ liveId }))
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/live/playingPage': playingPage,
  'GET v3/video/front/video/live/liveList': moreRooms,
  'GET v3/business/front/homepageVideos/nextLiveList': nextLiveList,
}

interface Viewer { live_id: number, member_id: number }

/** Sockets of the live rooms. Guests can watch. A client that sends a `member_id` needs that member's token. */
export const sockets = (mall: Mall) => liveRooms(mall).use((socket, next) => {
  const owner = ownerOf(mall, socket)
  const isOwn = ({ member_id }: { member_id?: unknown }) => !Number(member_id) || owner?.memberId === Number(member_id)
  if (!isOwn(socket.handshake.query)) return next(new Error('请先登录'))
  socket.use(([_event, words], go) => isOwn(words as object ?? {}) ? go() : void socket.disconnect())
  next()
}).on('connection', (socket: Socket) => {
  const liveId = String(socket.handshake.query.live_id)
  const member = () => mall.members.find(({ memberId }) => memberId === Number(socket.handshake.query.member_id))
  const authorName = () => member()?.memberNickName ?? '游客'
  void socket.join(liveId)
  socket.on('update_user', ({ live_id }: Viewer) => {
    const live = liveOf(mall, live_id)
    live.viewingNum += 1
    liveRoom(mall, liveId).emit('get_click_num', { click_num: live.viewingNum })
    socket.to(liveId).emit('get_new_user', { msg: `${authorName()} 来了` })
  })
  socket.on('send_msg', ({ msg, clientMsgId }: { msg: string, clientMsgId: string }) => {
    if (msg.includes('敏感词')) return socket.emit('send_msg_fail', { msg: '发送内容包含敏感信息' })
    socket.emit('send_msg_success')
    return liveRoom(mall, liveId).emit('get_msg', { msg, authorName: authorName(), clientMsgId })
  })
  socket.on('update_like_num', () => {
    const live = liveOf(mall, liveId)
    live.popularityNum += 1
    liveRoom(mall, liveId).emit('get_like_num', { like_num: live.popularityNum })
  })
})

export const actions: Actions = {
  startLive: {
    label: '主播开播（未开始或已结束的直播）',
    fields: { liveId: '2' },
    run: (mall, { liveId }) => {
      const live = liveOf(mall, liveId)
      const streams = live.streams.length ? live.streams : ['/video/live-1.m3u8']
      Object.assign(live, { liveState: LiveState.Live, isBanned: false, startTime: mall.clock.now(), endTime: undefined, streams } satisfies Partial<Live>)
      liveRoom(mall, live.liveId).emit('start_live')
    },
  },
  endLive: {
    label: '主播下播（replay 1 立即有回放）',
    fields: { liveId: '1', replay: '' },
    run: (mall, { liveId, replay }) => {
      const live = liveOf(mall, liveId)
      Object.assign(live, { liveState: replay ? LiveState.Replay : LiveState.Ended, endTime: mall.clock.now(), replays: replay ? ['/video/studio.mp4'] : [] } satisfies Partial<Live>)
      liveRoom(mall, live.liveId).emit('stop_live', { liveId: live.liveId, eventId: `${liveId}-${live.endTime}`, ...endOf(mall, live) })
    },
  },
  banLive: {
    label: '平台禁播',
    fields: { liveId: '1', reason: '宣传内容不实' },
    run: (mall, { liveId, reason }) => void Object.assign(liveOf(mall, liveId), { isBanned: true, forbidReason: reason }),
  },
  breakStreams: {
    label: '直播流中断（isBroken 空为恢复）',
    fields: { liveId: '1', isBroken: '1' },
    run: (mall, { liveId, isBroken }) => void (liveOf(mall, liveId).streams = isBroken ? ['/video/gone-1.m3u8'] : ['/video/live-1.m3u8']),
  },
  viewerSays: {
    label: '其他观众发评论',
    fields: { liveId: '1', name: '橙子妈妈', text: '这个颜色好看！' },
    run: (mall, { liveId, name, text }) => void liveRoom(mall, liveId!).emit('get_msg', JSON.stringify({ msg: { msg: text, authorName: name } })),
  },
  viewerFollows: {
    label: '其他观众关注主播',
    fields: { liveId: '1', name: '橙子妈妈' },
    run: (mall, { liveId, name }) => void liveRoom(mall, liveId!).emit('get_follow_msg', { msg: `${name} 关注了主播` }),
  },
}
