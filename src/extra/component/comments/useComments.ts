import { ref } from 'vue'
import { deleteComment, likeComment, workComments, type CommentReply, type WorkComment } from '@/api/comments'
import type { Id } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { useOnce } from '@/composables/useOnce'
import { usePagedList } from '@/composables/usePagedList'
import { modal } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { useLike } from '../useLike'
import { findComment, useWriting } from './useWriting'

export type CommentOrReply = WorkComment | CommentReply
export const isReply = (row: CommentOrReply): row is CommentReply => 'replyId' in row
export const nameOf = (row: CommentOrReply) => !isReply(row) && row.authorName || row.fromAuthorName

const second = () => Math.floor(Date.now() / 1000)
/** Time of the last tap on the keyboard's send key, in seconds. Another tap in the same second is ignored as a double tap. */
let lastSend = 0

/** The server's current version of a comment or reply; false if it was deleted. */
const findWritten = async (videoId: Id, row: CommentOrReply) => {
  const comment = await findComment(videoId, row.commentId)
  if (!comment || !isReply(row)) return comment
  return comment.replyList.find(({ replyId }) => replyId === row.replyId) ?? false
}

const withoutTwins = (rows: WorkComment[]) => [...new Map(rows.map((row) => [String(row.commentId), row])).values()]

/** The comments on a work: reading, writing, answering, liking and deleting. `onCount` gets 1 for a new comment, -1 for a deleted one. */
export const useComments = ({ videoId, onCount, askLogin }: { videoId: () => Id, onCount: (change: 1 | -1) => void, askLogin: () => void }) => {
  const store = useStore()
  const { rows, state, isEmpty, loadMore, reload, restart } = usePagedList((page) => workComments({ videoId: videoId(), ...page }), {
    immediate: false,
    onRefused: () => {},
    // A new comment by somebody else shifts the rows, so the next page repeats the last row: remove the repeated row.
    onData: () => void (rows.value = withoutTwins(rows.value)),
  })

  const input_val = ref('')
  /** The comment or reply being answered; undefined for a new comment. */
  const replyInfo = ref<CommentOrReply>()
  const setReply = (row: CommentOrReply | undefined) => {
    if (row && !store.hasLogin) return msg(L('需要登录才能回复哦'))
    replyInfo.value = row
  }

  const writing = useWriting()
  const publish = async () => {
    const id = videoId()
    const done = await writing.publish(id, input_val.value, rows.value)
    // The viewer may have gone on to another video.
    if (!done || id !== videoId()) return
    rows.value = withoutTwins([{ ...done.data, replyList: [] }, ...rows.value])
    onCount(1)
    // A list that is still loading may lack the new comment: reload the list.
    if (state.value.endsWith('loading')) void reload()
    return true
  }
  const reply = async (target: CommentOrReply) => {
    const { commentId } = target
    const find = () => rows.value.find((row) => String(row.commentId) === String(commentId))
    const answer = { content: input_val.value, commentId, parentReplyId: isReply(target) ? target.replyId : 0 }
    const done = await writing.reply(videoId(), answer, find()?.replyList)
    if (!done) return
    find()?.replyList.push(done.data)
    return true
  }

  const { run: runSending } = useBusy()
  /** Sends the typed text. Returns true once the server has accepted the comment. */
  const send = () => runSending(async () => {
    if (!input_val.value.trim() || lastSend === second()) return
    lastSend = second()
    if (!store.hasLogin) return askLogin()
    const [text, target] = [input_val.value, replyInfo.value]
    if (!await (target ? reply(target) : publish())) return
    // Text that was typed during the request stays in the field.
    if (input_val.value === text) input_val.value = ''
    if (replyInfo.value === target) replyInfo.value = undefined
    return true
  })

  const likeOnce = useLike()
  const like = (row: CommentOrReply) => {
    if (!store.hasLogin) return askLogin()
    const id = videoId()
    return likeOnce(row, {
      send: () => likeComment(row),
      read: () => findWritten(id, row),
    })
  }

  const { run } = useOnce()
  const remove = async (row: CommentOrReply) => {
    if (!await modal({ content: L('确认删除该评论？') })) return
    const id = videoId()
    const done = await run({
      row,
      send: () => deleteComment(row),
      find: async () => !await findWritten(id, row) && { msg: L('删除成功') },
    })
    if (!done) return
    msg(done.msg)
    if (id !== videoId()) return
    if (isReply(row)) {
      const comment = rows.value.find(({ commentId }) => String(commentId) === String(row.commentId))
      if (comment) comment.replyList = comment.replyList.filter(({ replyId }) => replyId !== row.replyId)
    } else {
      rows.value = rows.value.filter(({ commentId }) => commentId !== row.commentId)
      onCount(-1)
      // The next page now begins one row earlier: without a reload, a row would be skipped.
      void reload()
    }
  }

  return { rows, state, isEmpty, loadMore, reload, restart, input_val, replyInfo, setReply, send, like, remove }
}
