import { publishComment, replyComment, workComments, type CommentReply, type WorkComment } from '@/api/comments'
import type { Id } from '@/api/goods'
import { useOnce } from '@/composables/useOnce'
import { findRow } from '@/utils/findRow'

export const findComment = (videoId: Id, id: Id) =>
  findRow((page) => workComments({ videoId, ...page }), ({ commentId }) => String(commentId) === String(id))

/** Whether a row is the comment or reply that the viewer has just sent. `before`: the rows that were loaded before that. */
const isNew = <Row extends WorkComment | CommentReply>(content: string, before: Row[]) => (row: Row) =>
  Boolean(row.isSelf) && row.content === content.trim() && !before.some((other) => idOf(other) === idOf(row))

const idOf = (row: WorkComment | CommentReply) => String('replyId' in row ? row.replyId : row.commentId)

/** Sends comments and replies. After a lost response, looks for the text among the comments on the server, so that it isn't sent twice. */
export const useWriting = () => {
  const { run } = useOnce()

  const publish = (videoId: Id, content: string, before: WorkComment[]) => run({
    row: `${videoId}: ${content}`,
    send: () => publishComment(videoId, content),
    find: async (refusal) => {
      const data = !refusal && await findRow((page) => workComments({ videoId, ...page }), isNew(content, before), 1)
      return data && { data }
    },
  })

  /** Replies to a comment, or with `parentReplyId` to one of its replies. */
  const reply = (videoId: Id, answer: Parameters<typeof replyComment>[0], before: CommentReply[] = []) => run({
    row: JSON.stringify(answer),
    send: () => replyComment(answer),
    find: async (refusal) => {
      const comment = !refusal && await findComment(videoId, answer.commentId)
      const data = comment && comment.replyList.find(isNew(answer.content, before))
      return data ? { data } : false
    },
  })
  return { publish, reply }
}
