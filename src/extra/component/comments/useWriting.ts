import { publishComment, replyComment, workComments, type CommentReply, type WorkComment } from '@/api/comments'
import type { Id } from '@/api/goods'
import { useOnce } from '@/composables/useOnce'
import { findRow } from '@/utils/findRow'

export const findComment = (videoId: Id, id: Id) =>
  findRow((page) => workComments({ videoId, ...page }), ({ commentId }) => String(commentId) === String(id))

/** Whether the viewer has just written this row: same text, and not among `before`, the rows that were there already. */
const isNew = <Row extends WorkComment | CommentReply>(content: string, before: Row[]) => (row: Row) =>
  Boolean(row.isSelf) && row.content === content.trim() && !before.some((other) => idOf(other) === idOf(row))

const idOf = (row: WorkComment | CommentReply) => String('replyId' in row ? row.replyId : row.commentId)

/** Sends comments and replies. After a lost response, the loaded comments show whether the text has arrived, so that it isn't sent twice. */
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
