import type { AuthorGoods, AuthorLive, AuthorWork, LikedWork } from '@/api/authorCentre'
import { LiveState } from '@/api/codes/live'
import { FollowType, PermissionState, RoleType, WorkState } from '@/api/codes/works'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions } from '../mall'
import type { Live } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { authorOf, authorRow, fansOf, isFan, likesOf, liveRow, workRow } from '../rules/media'
import { timeText } from '../time'
import { commentsOf, messagesFor } from './comments'

const permissions = ['未申请', '审核中', '已开通', '审核未通过', '已限制']

/** The author in the request, or the logged-in member. */
const askedFor = (context: Context) => authorOf(context.mall, Number(context.data.authorId) || context.member.memberId)

/** Authors see all their works, other users only the published ones. */
const worksOf = ({ mall, visitor }: Context, authorId: number) =>
  mall.works.filter((work) => work.authorId === authorId && (work.state === WorkState.Published || authorId === visitor?.memberId))

const livesOf = ({ mall }: Context, authorId: number) => mall.lives.filter((live) => live.authorId === authorId && live.liveState !== LiveState.Deleted)

/** An author's profile. For the authors themselves, the figures include unpublished works. */
const personPage = (context: Context) => {
  const { mall, visitor } = context
  const author = askedFor(context)
  const { authorId, storeId, earlierFans: _fans, earlierLikes, readAt = 0, ...profile } = author
  const isSelf = authorId === visitor?.memberId
  const works = worksOf(context, authorId)
  return {
    ...profile,
    authorId,
    storeId,
    isSelf,
    isFollow: isFan(mall, authorId, visitor),
    roleType: storeId ? RoleType.Store : RoleType.Member,
    permissionStateValue: author.permissionState === PermissionState.Granted && storeId && !author.liveState ? '已限制直播' : permissions[author.permissionState],
    likeNum: earlierLikes + works.reduce((sum, work) => sum + likesOf(mall, work), 0),
    followNum: mall.authorFollows.filter(({ memberId }) => memberId === authorId).length,
    fansNum: fansOf(mall, author),
    videoNum: works.length,
    liveNum: livesOf(context, authorId).length,
    goodsNum: new Set(works.flatMap(({ goodsIds }) => goodsIds)).size,
    likeVideoNum: mall.workLikes.filter(({ memberId }) => memberId === authorId).length,
    msgNum: messagesFor(mall, authorId).filter(({ time }) => time > readAt).length,
  }
}

const follow = (isFollowing: boolean) => ({ mall, member, data }: Context) => {
  const author = authorOf(mall, Number(data.authorId))
  mall.authorFollows = mall.authorFollows.filter((row) => row.memberId !== member.memberId || row.authorId !== author.authorId)
  if (isFollowing) mall.authorFollows.unshift({ memberId: member.memberId, authorId: author.authorId })
  return told(isFollowing ? '关注成功' : '已取消关注', { FansNum: fansOf(mall, author) })
}

const two = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** Duration of an ended live stream, such as "01:20:05". */
const lengthOf = ({ startTime = 0, endTime = startTime }: Live) => {
  const seconds = (endTime - startTime) / 1000
  return `${two(seconds / 3600)}:${two(seconds / 60 % 60)}:${two(seconds % 60)}`
}

/** Goods that an author's works link to. `videoId` is the first work that links to the goods. */
const goodsOf = (context: Context) => {
  const works = worksOf(context, askedFor(context).authorId)
  const goodsIds = [...new Set(works.flatMap((work) => work.goodsIds))]
  return paged(goodsIds, context.data, (goodsId): AuthorGoods => ({
    ...goodsRow(context.mall, context.mall.goods.find((row) => row.goodsId === goodsId)!),
    videoId: works.find((work) => work.goodsIds.includes(goodsId))!.videoId,
    clickNum: works.reduce((sum, work) => sum + (work.goodsClicks[goodsId] ?? 0), 0),
  }))
}

export const actions: Actions = {
  reviewAuthor: {
    label: '审核作者（2 通过，3 拒绝，4 限制发布）',
    fields: { authorId: '3', permissionState: '2', remark: '' },
    run: (mall, { authorId, permissionState, remark }) =>
      void Object.assign(authorOf(mall, Number(authorId)), { permissionState: Number(permissionState), remark }),
  },
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/author/personPage': personPage,
  'GET v3/video/front/video/author/videoList': (context) => {
    const { mall, data } = context
    return paged(worksOf(context, askedFor(context).authorId), data, (work): AuthorWork => ({
      ...workRow(mall, work),
      state: work.state,
      remark: work.remark,
      commentNum: commentsOf(mall, work.videoId).length,
    }))
  },
  'GET v3/video/front/video/live/playbackList': (context) => {
    const { mall, data } = context
    return paged(livesOf(context, Number(data.authorId)), data, (live): AuthorLive => ({
      ...liveRow(mall, live),
      createTime: timeText(live.startTime ?? live.trailerTime ?? context.now),
      playbackTime: live.liveState === LiveState.Replay ? lengthOf(live) : '',
    }))
  },
  'GET v3/video/front/video/author/goodsList': goodsOf,
  'GET v3/video/front/video/author/likeList': ({ mall, member, data }) => {
    const ids = mall.workLikes.filter((row) => row.memberId === member.memberId).map(({ videoId }) => videoId)
    return paged(ids.flatMap((id) => mall.works.find(({ videoId }) => videoId === id) ?? []), data, (work): LikedWork => workRow(mall, work))
  },

  'GET v3/video/front/video/author/followList': ({ mall, member, data }) => {
    const { memberId } = member
    const rows = Number(data.followType) === FollowType.Fans
      ? mall.authorFollows.filter(({ authorId }) => authorId === memberId).map((row) => row.memberId)
      : mall.authorFollows.filter((row) => row.memberId === memberId).map(({ authorId }) => authorId)
    return paged(rows, data, (authorId) => ({ ...authorRow(mall, authorOf(mall, authorId), member), fansNum: undefined }))
  },

  'POST v3/video/front/video/author/apply': ({ mall, member }) => {
    const author = authorOf(mall, member.memberId)
    if (author.permissionState !== PermissionState.None && author.permissionState !== PermissionState.Refused) refuse('请勿重复申请')
    Object.assign(author, { permissionState: PermissionState.InReview, remark: '' })
    return told('申请已提交，请等待审核')
  },
  'POST v3/video/front/video/author/updateInfo': ({ mall, member, data }) => {
    const { memberAvatar, backgroundImage, memberNickname, introduction } = data
    const changes = Object.entries({ memberAvatar, backgroundImage, memberNickname, introduction }).filter(([, value]) => value !== undefined)
    if (changes.length !== 1) refuse('一次只能修改一项资料')
    Object.assign(authorOf(mall, member.memberId), Object.fromEntries(changes))
    return told('保存成功')
  },

  'POST v3/video/front/video/followAuthor': follow(true),
  'POST v3/video/front/video/cancelFollow': follow(false),

  'POST v3/video/front/video/updateGoodsClickNum': ({ mall, data }) => {
    const work = mall.works.find(({ videoId }) => videoId === Number(data.videoId))
    const goodsId = Number(data.goodsId)
    if (work && goodsId) work.goodsClicks[goodsId] = (work.goodsClicks[goodsId] ?? 0) + 1
  },
}
