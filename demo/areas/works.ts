import { AnswerState } from '@/api/codes/answer'
import { VideoType, WorkState } from '@/api/codes/works'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Work } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { authorOf, authorRow, likesOf } from '../rules/media'
import { commentsOf } from './comments'

export const workOf = ({ mall, data }: Context): Work =>
  mall.works.find(({ videoId }) => videoId === Number(data.videoId)) ?? refuse('作品不存在', AnswerState.WorkUnavailable)

export const endpoints: Endpoints = {
  'GET v3/video/front/video/playingPage': (context) => {
    const { mall, visitor } = context
    const work = workOf(context)
    const { videoId, authorId, images, goodsIds, content } = work
    const author = authorRow(mall, authorOf(mall, authorId), visitor)
    return {
      videoInfo: {
        videoName: work.videoName,
        introduction: work.introduction,
        videoPath: work.videoPath,
        videoImage: images.map(({ path }) => path),
        videoContent: content,
        width: images[0].width,
        height: images[0].height,
        state: work.state,
        remark: work.remark,
        isSelf: author.isSelf ? 1 : 0,
        isLike: mall.workLikes.some((row) => row.videoId === videoId && row.memberId === visitor?.memberId) ? 1 : 0,
        likeNum: likesOf(mall, work),
        commentNum: commentsOf(mall, videoId).length,
      },
      authorInfo: { ...author, isFollow: author.isFollow ? 1 : 0 },
      goodsList: goodsIds.map((id) => goodsRow(mall, mall.goods.find(({ goodsId }) => goodsId === id)!, visitor)),
      memberAvatar: visitor?.memberAvatar ?? '',
    }
  },

  /** Short videos with the same label, except the one that the viewer has just seen. */
  'GET v3/video/front/video/videoList': ({ mall, data }) => paged(
    mall.works.filter(({ videoId, videoType, state, labelId }) =>
      videoId !== Number(data.videoId) && videoType === VideoType.Video && state === WorkState.Published && (!Number(data.labelId) || labelId === Number(data.labelId))),
    data,
    ({ videoId, authorId }) => ({ videoId, authorId }),
  ),

  'POST v3/video/front/video/clickPraise': (context) => {
    const { mall, member: { memberId } } = context
    const work = workOf(context)
    const isOwn = (row: { memberId: number, videoId: number }) => row.memberId === memberId && row.videoId === work.videoId
    if (mall.workLikes.some(isOwn)) mall.workLikes = mall.workLikes.filter((row) => !isOwn(row))
    else mall.workLikes.unshift({ memberId, videoId: work.videoId })
    return { likeNum: likesOf(mall, work) }
  },

  'POST v3/video/front/video/delVideo': (context) => {
    const work = workOf(context)
    if (work.authorId !== context.member.memberId) refuse('只能删除自己的作品')
    context.mall.works = context.mall.works.filter((row) => row !== work)
    return told('删除成功')
  },

  'POST v3/video/front/video/updateClickNum': (context) => void (workOf(context).clickNum += 1),
}
