import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { request } from '@/utils/request'

interface Written {
  commentId: Id
  memberAvatar: string
  fromAuthorName: string
  content: string
  /** As it is shown. */
  createTime: string
  isSelf?: boolean | number
  isLike?: boolean | number
  likeNum: number
}

export interface CommentReply extends Written { replyId: Id, toAuthorName?: string }
export interface WorkComment extends Written { authorName?: string, replyList: CommentReply[] }

export const workComments = (data: PageQuery & { videoId: Id }) =>
  request<Paged<WorkComment>>({ url: 'v3/video/front/video/comment/list', data })

export const publishComment = (videoId: Id, content: string) =>
  request<WorkComment>({ url: 'v3/video/front/video/comment/publish', method: 'POST', data: { content, videoId, isXcx: false } })

/** Answers a comment, or with `parentReplyId` one of its replies. */
export const replyComment = (data: { content: string, commentId: Id, parentReplyId?: Id }) =>
  request<CommentReply>({ url: 'v3/video/front/video/comment/reply', method: 'POST', data })

type Row = Pick<WorkComment, 'commentId'> & { replyId?: Id }

/** Likes a comment or a reply, or no longer; answers the number of its likes. */
export const likeComment = ({ commentId, replyId }: Row) => replyId
  ? request<number>({ url: 'v3/video/front/video/comment/replyClickPraise', method: 'POST', data: { replyId } })
  : request<number>({ url: 'v3/video/front/video/comment/clickPraise', method: 'POST', data: { commentId } })

export const deleteComment = ({ commentId, replyId }: Row) => replyId
  ? request({ url: 'v3/video/front/video/comment/delReply', method: 'POST', data: { replyId } })
  : request({ url: 'v3/video/front/video/comment/delete', method: 'POST', data: { commentId } })
