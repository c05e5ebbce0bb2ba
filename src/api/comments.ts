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
const call = <T>(row: Row, ofComment: string, ofReply: string) => request<T>({
  url: `v3/video/front/video/comment/${row.replyId ? ofReply : ofComment}`,
  method: 'POST',
  data: row.replyId ? { replyId: row.replyId } : { commentId: row.commentId },
})

/** Likes a comment or a reply, or no longer; answers the number of its likes. */
export const likeComment = (row: Row) => call<number>(row, 'clickPraise', 'replyClickPraise')
export const deleteComment = (row: Row) => call<null>(row, 'delete', 'delReply')
