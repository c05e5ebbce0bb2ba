import { LiveState, PlayState } from '@/api/codes/live'
import { PermissionState } from '@/api/codes/works'
import { refuse } from '../answer'
import type { Mall } from '../mall'
import type { Author, Live, Member, Work } from '../records'
import { timeText } from '../time'
import { goodsRow } from './goodsRow'

/** The author with this id. Members who have no author record yet get an empty one. */
export const authorOf = (mall: Mall, authorId: number): Author => {
  const known = mall.authors.find((row) => row.authorId === authorId)
  if (known) return known
  const member = mall.members.find(({ memberId }) => memberId === authorId) ?? refuse('作者不存在')
  const author: Author = {
    authorId,
    memberName: member.memberName,
    memberNickname: member.memberNickName,
    memberAvatar: member.memberAvatar,
    backgroundImage: '',
    introduction: '',
    permissionState: PermissionState.None,
    remark: '',
    forbidReason: '',
    liveState: 0,
    earlierFans: 0,
    earlierLikes: 0,
  }
  mall.authors.push(author)
  return author
}

export const isFan = (mall: Mall, authorId: number | undefined, member?: Member) =>
  mall.authorFollows.some((row) => row.authorId === authorId && row.memberId === member?.memberId)

export const fansOf = (mall: Mall, { authorId, earlierFans }: Author) =>
  earlierFans + mall.authorFollows.filter((row) => row.authorId === authorId).length

export const likesOf = (mall: Mall, { videoId, earlierLikes }: Work) =>
  earlierLikes + mall.workLikes.filter((row) => row.videoId === videoId).length

const nameOf = ({ memberName, memberNickname, memberAvatar }: Author) => ({ memberName, memberNickname, memberAvatar })

/** An author in the format of search results and lists. */
export const authorRow = (mall: Mall, author: Author, visitor?: Member) => ({
  authorId: author.authorId,
  ...nameOf(author),
  introduction: author.introduction,
  fansNum: fansOf(mall, author),
  isFollow: isFan(mall, author.authorId, visitor),
  isSelf: author.authorId === visitor?.memberId,
})

/** A work in the format of lists, which contain only its cover. */
export const workRow = (mall: Mall, work: Work) => {
  const { images: [cover] } = work
  return {
    videoId: work.videoId,
    videoType: work.videoType,
    authorId: work.authorId,
    videoName: work.videoName,
    introduction: work.introduction,
    videoImage: cover.path,
    width: cover.width,
    height: cover.height,
    clickNum: work.clickNum,
    likeNum: likesOf(mall, work),
    goodsNum: work.goodsIds.length,
    createTime: timeText(work.createTime),
    ...nameOf(authorOf(mall, work.authorId)),
  }
}

const liveStates = { 1: '预告', 2: '直播中', 3: '录制中', 4: '回放', 5: '已删除', 6: '已结束' }

/** A live room in lists, with its first goods. */
export const liveRow = (mall: Mall, live: Live) => {
  const goods = live.goodsIds.slice(0, 2).map((id) => mall.goods.find(({ goodsId }) => goodsId === id)!)
  return {
    liveId: live.liveId,
    authorId: live.authorId,
    liveName: live.liveName,
    liveCover: live.liveCover,
    liveState: live.liveState,
    liveStateValue: liveStates[live.liveState],
    playState: live.isBanned ? PlayState.Blocked : PlayState.Allowed,
    viewingNum: live.viewingNum,
    popularityNum: live.popularityNum,
    storeName: mall.stores.find(({ storeId }) => storeId === live.storeId)?.storeName ?? '',
    startTime: live.startTime ? timeText(live.startTime) : '',
    liveTrailerTimes: live.trailerTime ? timeText(live.trailerTime) : '',
    goodsList: goods.map((row) => goodsRow(mall, row)),
    goodsNum: live.goodsIds.length,
    ...live.authorId && nameOf(authorOf(mall, live.authorId)),
  }
}

/** Live rooms, sorted by state: running, announced, replays. `labelId` -1: any label. */
export const liveQueue = (mall: Mall, shopType: number, labelId = -1) => [LiveState.Live, LiveState.Announced, LiveState.Replay].flatMap((state) =>
  mall.lives.filter((live) => live.liveState === state && !live.isBanned && live.shopType === shopType && (labelId === -1 || live.labelId === labelId)))

/** Identifies a list of live rooms. The app sends the token back to get the next rooms of that list. */
export const queueToken = (shopType: number, labelId: number) => `queue_${shopType}_${labelId}`
export const queueOfToken = (mall: Mall, token = '') => {
  const [, shopType = '1', labelId = '-1'] = token.split('_')
  return liveQueue(mall, Number(shopType), Number(labelId))
}

export const liveRooms = (mall: Mall) => mall.io.of('/live/')

/** Sends events to all viewers of a live room: `liveRoom(mall, 1).emit('sold_out')`. */
export const liveRoom = (mall: Mall, liveId: number | string) => liveRooms(mall).to(String(liveId))
