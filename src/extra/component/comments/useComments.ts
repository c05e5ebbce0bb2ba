import { ref } from 'vue'
import { deleteComment, likeComment, publishComment, replyComment, workComments, type CommentReply, type WorkComment } from '@/api/comments'
import type { Id } from '@/api/goods'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { modal } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

export type CommentOrReply = WorkComment | CommentReply
export const isReply = (row: CommentOrReply): row is CommentReply => 'replyId' in row
export const nameOf = (row: CommentOrReply) => !isReply(row) && row.authorName || row.fromAuthorName

const second = () => Math.floor(Date.now() / 1000)
/** When somebody last tried to send; another text in the same second is a slip of the finger. */
let lastSend = 0

const withoutTwins = (rows: WorkComment[]) => [...new Map(rows.map((row) => [String(row.commentId), row])).values()]

/** The comments on a work: reading, writing, answering, liking and deleting. `onCount` hears how many more there are. */
export const useComments = ({ videoId, onCount, askLogin }: { videoId: () => Id, onCount: (change: 1 | -1) => void, askLogin: () => void }) => {
  const store = useStore()
  const { rows, state, isEmpty, loadMore, refresh, restart } = usePagedList((page) => workComments({ videoId: videoId(), ...page }), {
    immediate: false,
    onRefused: () => {},
    // Somebody's new comment moves the last row to the next page.
    onData: () => void (rows.value = withoutTwins(rows.value)),
  })

  const input_val = ref('')
  /** Whom the text answers; nobody in particular at first. */
  const replyInfo = ref<CommentOrReply>()
  const setReply = (row: CommentOrReply | undefined) => {
    if (row && !store.hasLogin) return msg(L('需要登录才能回复哦'))
    replyInfo.value = row
  }

  const publish = async () => {
    const { state: code, data, msg: text } = await publishComment(videoId(), input_val.value)
    if (code !== 200) return msg(text)
    rows.value = [{ ...data, replyList: [] }, ...rows.value]
    onCount(1)
    return true
  }
  const reply = async (target: CommentOrReply) => {
    const { commentId } = target
    const { state: code, data, msg: text } = await replyComment({ content: input_val.value, commentId, parentReplyId: isReply(target) ? target.replyId : 0 })
    if (code !== 200) return msg(text)
    rows.value.find((row) => String(row.commentId) === String(commentId))?.replyList.push(data)
    return true
  }

  const { run: runSending } = useBusy()
  /** True once the text has been taken. */
  const send = () => runSending(async () => {
    if (!input_val.value.trim() || lastSend === second()) return
    lastSend = second()
    if (!store.hasLogin) return askLogin()
    if (!await (replyInfo.value ? reply(replyInfo.value) : publish())) return
    input_val.value = ''
    replyInfo.value = undefined
    return true
  })

  const { run } = useBusy()
  const like = (row: CommentOrReply) => store.hasLogin ? run(async () => {
    const { state: code, data, msg: text } = await likeComment(row)
    if (code !== 200) return msg(text)
    row.isLike = row.isLike ? 0 : 1
    row.likeNum = data
  }) : askLogin()

  const remove = async (row: CommentOrReply) => {
    if (!await modal({ content: L('确认删除该评论？') })) return
    await run(async () => {
      const { state: code, msg: text } = await deleteComment(row)
      msg(text)
      if (code !== 200) return
      if (isReply(row)) {
        const comment = rows.value.find(({ commentId }) => String(commentId) === String(row.commentId))
        if (comment) comment.replyList = comment.replyList.filter(({ replyId }) => replyId !== row.replyId)
      } else {
        rows.value = rows.value.filter(({ commentId }) => commentId !== row.commentId)
        onCount(-1)
      }
    })
  }

  return { rows, state, isEmpty, loadMore, refresh, restart, input_val, replyInfo, setReply, send, like, remove }
}
