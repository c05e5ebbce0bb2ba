import { ref, watch } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import { isAmong } from '@/api/codes/code'
import { updateClickNum, workDetail, WorkState, type WorkDetail } from '@/api/works'
import { useAnswer } from '@/composables/useAnswer'
import { useFollow } from '@/extra/component/useFollow'
import { useWorkLike } from '@/extra/component/useLike'
import { useWorkDeletion } from '@/extra/component/useWorkDeletion'
import { modal, onShow, replacePage, useMove, usePage } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { back, msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { articleId } from './rules'

/** The article, or the server's message if the article isn't available. */
const readArticle = async (id: string) => {
  const answer = await workDetail(id)
  return answer.state === AnswerState.WorkUnavailable ? { ...answer, state: 200, data: answer.msg } : answer
}

/** An article, with the actions of its readers and its author. */
export const useArticle = () => {
  const { query } = usePage()
  const { index, roleType } = query
  const video_id = articleId(query)

  const article = ref<WorkDetail>()
  const move = useMove()

  /** Asks the author whether to edit an article that was rejected or blocked. If not, the page closes. */
  const offerEdit = async (content: string, more = {}) => {
    const isConfirmed = await modal({ content, confirmText: L('重新编辑'), confirmColor: '#FC1C1C' })
    move(() => isConfirmed ? replacePage('/extra/graphic/graphicRelease', { video_id, ...more }) : back())
  }

  const show = async (found: WorkDetail | string) => {
    if (typeof found === 'string') {
      await modal({ title: L('提示'), content: found })
      return move(back)
    }
    const { state, remark = '', isSelf } = found.videoInfo
    if (state === WorkState.Refused && isSelf) return offerEdit(`${L('审核失败，')}${remark}`, { roleType, index })
    if (state === WorkState.Hidden && isSelf) return offerEdit(`${L('禁止显示，')}${remark}`)
    if (isAmong(state, WorkState.Refused, WorkState.Hidden)) {
      msg(L('该图文已禁止显示'))
      return move(back, 1000)
    }
    article.value = found
    if (state === WorkState.Published) void updateClickNum(video_id).catch(ifLost)
  }
  const { hasFailed, load } = useAnswer(() => readArticle(video_id), { onData: show })
  let reading = load()
  let deeds: Promise<unknown> = Promise.resolve()
  /** Reloading waits for running actions, such as a like, and new actions wait for the reload. Otherwise, the loaded article could lack the latest change. */
  const reload = () => void (reading = deeds.then(load))
  const act = (run: (found: WorkDetail) => unknown) => void (deeds = Promise.all([deeds, reading.then(() => run(article.value!))]))
  // Reads the article again after a login: the version for guests lacks the member's likes.
  watch(() => useStore().loginSessionVersion, reload)

  /** Set when the author's page is opened: the article may change there, so it is reloaded on return. */
  let wasAway = false
  onShow(() => void (wasAway && reload()))
  const expectReturn = () => void (wasAway = true)

  const likeWork = useWorkLike()
  const like = () => act(({ videoInfo }) => likeWork(videoInfo, video_id))

  const followAuthor = useFollow(() => article.value ? [article.value.authorInfo] : [])
  const follow = () => act(({ authorInfo }) => followAuthor(authorInfo))

  const deleteWork = useWorkDeletion()
  const remove = async () => {
    if (await deleteWork(video_id)) move(back)
  }

  return { video_id, article, hasFailed, expectReturn, like, follow, remove }
}
