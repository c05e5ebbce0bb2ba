import { ref, watch } from 'vue'
import { followAuthor } from '@/api/author'
import { updateClickNum, workDetail, type WorkDetail } from '@/api/works'
import { useBusy } from '@/composables/useBusy'
import { useWorkLike } from '@/extra/component/useLike'
import { useWorkDeletion } from '@/extra/component/useWorkDeletion'
import { events, modal, onShow, onUnload, replacePage, useMove, usePage } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import { articleId } from './rules'

/** An article, and what its reader or author does about it. The list that it was opened from hears of it. */
export const useArticle = () => {
  const { query } = usePage()
  const { index, roleType } = query
  const video_id = articleId(query)
  const preUpdateIndex = Number(index ?? -1)
  const tellLike = (isLiked: boolean) => preUpdateIndex > -1 && events.emit('updateLike', isLiked)

  const article = ref<WorkDetail>()
  /** There is nothing to show, though there may be at another try. */
  const hasFailed = ref(false)
  const move = useMove()

  const countView = async () => {
    const answer = await updateClickNum(video_id).catch(() => undefined)
    if (answer?.state === 200) events.emit('updateView', preUpdateIndex)
  }

  /** The author may mend what the mall doesn't show. */
  const offerEdit = async (content: string, more = {}) => {
    const isConfirmed = await modal({ content, confirmText: L('重新编辑'), confirmColor: '#FC1C1C' })
    if (isConfirmed) replacePage('/extra/graphic/graphicRelease', { video_id, ...more })
    else back()
  }

  let isLeft = false
  onUnload(() => void (isLeft = true))

  const load = async () => {
    const answer = await workDetail(video_id).catch(() => undefined)
    // What keeps it from being read concerns nobody who has left.
    if (isLeft) return
    if (answer?.state === 267) {
      await modal({ title: L('提示'), content: answer.msg })
      return back()
    }
    hasFailed.value = answer?.state !== 200 && !article.value
    if (answer?.state !== 200) return
    const { state, remark = '', isSelf } = answer.data.videoInfo
    if (state === 3) return offerEdit(`${L('审核失败，')}${remark}`, { roleType, index })
    if (state === 4 && isSelf) return offerEdit(`${L('禁止显示，')}${remark}`)
    if (state === 4) {
      msg(L('该图文已禁止显示'))
      return move(back, 1000)
    }
    article.value = answer.data
    if (state === 2) void countView()
  }
  void load()
  // What a guest saw doesn't tell what the member likes.
  watch(() => useStore().loginSessionVersion, load)

  /** The author's page may have changed what this one shows. */
  let wasAway = false
  onShow(() => void (wasAway && load()))
  const expectReturn = () => void (wasAway = true)

  const likeWork = useWorkLike()
  const like = async () => {
    const { videoInfo } = article.value!
    if (await likeWork(videoInfo, video_id)) tellLike(Boolean(videoInfo.isLike))
  }

  const { run } = useBusy()
  const follow = () => run(async () => {
    const { authorInfo } = article.value!
    const isNew = !authorInfo.isFollow
    const { state, msg: text } = await followAuthor(authorInfo.authorId, isNew)
    if (state !== 200) return msg(text)
    authorInfo.isFollow = isNew
    await load()
  })

  const deleteWork = useWorkDeletion()
  const remove = async () => {
    if (!await deleteWork(video_id)) return
    events.emit('workChanged')
    move(back)
  }

  return { video_id, article, hasFailed, load, expectReturn, like, follow, remove }
}
