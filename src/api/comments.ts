import type { Id } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

interface Written {
  commentId: Id
  memberAvatar: string
  fromAuthorName: string
  content: string
  /** Display text. */
  createTime: string
  isSelf?: boolean | number
  isLike?: boolean | number
  likeNum: number
}

export interface CommentReply extends Written { replyId: Id, toAuthorName?: string }
export interface WorkComment extends Written { authorName?: string, replyList: CommentReply[] }

export const workComments = (data: PageQuery & { videoId: Id }) =>
  ask<Paged<WorkComment>>({ url: 'v3/video/front/video/comment/list', data })

export const publishComment = (videoId: Id, content: string) =>
  act<WorkComment>({ url: 'v3/video/front/video/comment/publish', data: { content, videoId, isXcx: false } })

/** Replies to a comment or, with `parentReplyId`, to one of its replies. */
export const replyComment = (data: { content: string, commentId: Id, parentReplyId?: Id }) =>
  act<CommentReply>({ url: 'v3/video/front/video/comment/reply', data })

type Row = Pick<WorkComment, 'commentId'> & { replyId?: Id }

/** Likes or unlikes a comment or reply. Returns its number of likes. */
export const likeComment = ({ commentId, replyId }: Row) => replyId
  ? act<number>({ url: 'v3/video/front/video/comment/replyClickPraise', data: { replyId } })
  : act<number>({ url: 'v3/video/front/video/comment/clickPraise', data: { commentId } })

export const deleteComment = ({ commentId, replyId }: Row) => replyId
  ? act({ url: 'v3/video/front/video/comment/delReply', data: { replyId } })
  : act({ url: 'v3/video/front/video/comment/delete', data: { commentId } })
