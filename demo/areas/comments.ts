import { AnswerState } from '@/api/codes/answer'
import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { authorOf } from '../rules/media'
import { hour, minute, timeText } from '../time'

/** A comment on a work, or a reply to the comment `parentId`. `answeredId` is set if it answers another reply. */
export interface Comment {
  commentId: number
  videoId: number
  parentId?: number
  answeredId?: number
  /** Author of the comment, not of the work. */
  authorId: number
  content: string
  time: number
  earlierLikes: number
  /** Ids of the members who like the comment. */
  fans: number[]
}

declare module '../mall' {
  interface Mall {
    /** The newest comment first; replies in the order of their time. */
    comments: Comment[]
  }
}

const texts = ['太实用了，已下单', '求链接！', '我家也有，用了一年没坏', '讲得很清楚', '拍得真好看', '周末就去试试', '蹲一个优惠', '已经种草', '这个角度好看', '新手也能学会吗', '收藏了慢慢看', '第二遍看了']

/** Most works have up to three comments. The works 1, 2 and 15 have replies, and enough comments for two pages. */
export const seed = (mall: Mall) => {
  mall.comments = []
  const write = (comment: Omit<Comment, 'commentId' | 'earlierLikes' | 'fans'>) => {
    const commentId = mall.comments.length + 1
    mall.comments.push({ commentId, earlierLikes: commentId * 7 % 40, fans: [], ...comment })
    return commentId
  }
  const now = mall.clock.now()
  for (const { videoId, authorId } of mall.works) {
    const viewers = mall.authors.filter((row) => row.authorId > 200 && row.authorId !== authorId)
    const isBusy = videoId === 1 || videoId === 2 || videoId === 15
    for (let index = 0; index < (isBusy ? 14 : videoId % 4); index += 1) {
      const time = now - (index + 1) * hour - videoId * 7 % 50 * minute
      const parentId = write({ videoId, authorId: index === 1 ? 1 : viewers[(videoId + index) % viewers.length]!.authorId, content: texts[(videoId + index) % texts.length], time })
      const replies = isBusy ? [4, 0, 3, 2, 1][index] ?? 0 : 0
      for (let reply = 0; reply < replies; reply += 1) {
        write({ videoId, parentId, answeredId: reply === 3 ? mall.comments.length : undefined, authorId: reply === 1 ? 1 : reply % 2 ? 208 : authorId, content: ['谢谢喜欢', '同问', '评论区有链接', '收到啦'][reply], time: time + (reply + 1) * minute })
      }
    }
  }
}

export const commentsOf = ({ comments }: Mall, videoId: number) => comments.filter((row) => row.videoId === videoId && !row.parentId)

/** Other users' comments on an author's works and their replies to the author, the newest first. */
export const messagesFor = ({ comments, works }: Mall, own: number) => comments.filter((comment) => {
  const work = works.find(({ videoId }) => videoId === comment.videoId)
  const answered = comment.parentId && comments.find(({ commentId }) => commentId === (comment.answeredId ?? comment.parentId))
  return work && comment.authorId !== own && (answered || work).authorId === own
}).sort((one, other) => other.time - one.time)

const likesOfComment = ({ earlierLikes, fans }: Comment) => earlierLikes + fans.length

const row = ({ mall, visitor }: Pick<Context, 'mall' | 'visitor'>, comment: Comment) => {
  const author = authorOf(mall, comment.authorId)
  return {
    memberAvatar: author.memberAvatar,
    fromAuthorName: author.memberNickname || author.memberName,
    content: comment.content,
    createTime: timeText(comment.time).slice(5, 16),
    isSelf: comment.authorId === visitor?.memberId ? 1 : 0,
    isLike: visitor && comment.fans.includes(visitor.memberId) ? 1 : 0,
    likeNum: likesOfComment(comment),
  }
}
const replyRow = (context: Pick<Context, 'mall' | 'visitor'>, reply: Comment) => {
  const answered = context.mall.comments.find(({ commentId }) => commentId === (reply.answeredId ?? reply.parentId))
  return { ...row(context, reply), replyId: reply.commentId, commentId: reply.parentId, toAuthorName: answered && row(context, answered).fromAuthorName }
}
const commentRow = (context: Pick<Context, 'mall' | 'visitor'>, comment: Comment) => ({
  ...row(context, comment),
  commentId: comment.commentId,
  replyList: context.mall.comments.filter(({ parentId }) => parentId === comment.commentId).map((reply) => replyRow(context, reply)),
})

const find = (mall: Mall, id: string | undefined) => mall.comments.find(({ commentId }) => commentId === Number(id)) ?? refuse('评论不存在')

const write = ({ mall, member, data, now }: Context, more: Pick<Comment, 'videoId' | 'parentId' | 'answeredId'>) => {
  const content = data.content?.trim() || refuse('请输入评论内容')
  if (content.includes('敏感词')) refuse('敏感词', AnswerState.BannedWords)
  const commentId = Math.max(0, ...mall.comments.map((comment) => comment.commentId)) + 1
  const comment: Comment = { commentId, authorId: member.memberId, content, time: now, earlierLikes: 0, fans: [], ...more }
  if (comment.parentId) mall.comments.push(comment)
  else mall.comments.unshift(comment)
  return comment
}

const like = (name: string) => ({ mall, member, data }: Context) => {
  const comment = find(mall, data[name])
  const isFan = comment.fans.includes(member.memberId)
  comment.fans = isFan ? comment.fans.filter((id) => id !== member.memberId) : [...comment.fans, member.memberId]
  return likesOfComment(comment)
}
const remove = (name: string) => ({ mall, member, data }: Context) => {
  const comment = find(mall, data[name])
  if (comment.authorId !== member.memberId) refuse('只能删除自己的评论')
  mall.comments = mall.comments.filter((other) => other !== comment && other.parentId !== comment.commentId)
  return told('删除成功')
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/comment/list': (context) =>
    paged(commentsOf(context.mall, Number(context.data.videoId)), context.data, (comment) => commentRow(context, comment)),
  'POST v3/video/front/video/comment/publish': (context) => {
    const videoId = Number(context.data.videoId)
    return commentRow(context, write(context, { videoId }))
  },
  'POST v3/video/front/video/comment/reply': (context) => {
    const { commentId, videoId } = find(context.mall, context.data.commentId)
    return replyRow(context, write(context, { videoId, parentId: commentId, answeredId: Number(context.data.parentReplyId) || undefined }))
  },
  'POST v3/video/front/video/comment/clickPraise': like('commentId'),
  'POST v3/video/front/video/comment/replyClickPraise': like('replyId'),
  'POST v3/video/front/video/comment/delete': remove('commentId'),
  'POST v3/video/front/video/comment/delReply': remove('replyId'),
}
