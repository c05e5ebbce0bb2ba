import { ref } from 'vue'
import { saveWork, type ArticleToSend, type VideoToSend } from '@/api/publish'
import { useBusy } from '@/composables/useBusy'
import { events } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { frequentyleClick, msg } from '@/utils/common'
import { useAuthorReturn } from './useAuthorReturn'

/**
 * Publishes a work, or saves the one that `videoId` names, and goes back to its author's page. Sent once, however often it is tapped;
 * `faults` says what keeps it from being sent, and the text that tells so.
 */
export const useWorkSaving = (videoId: string | undefined, faults: () => [isThere: boolean, text: string][], workToSend: () => VideoToSend | ArticleToSend | Promise<ArticleToSend>) => {
  const { run } = useBusy()
  const isSaved = ref(false)
  const returnToAuthor = useAuthorReturn()

  const send = frequentyleClick(() => run(async () => {
    const work = await workToSend()
    const { state, msg: text } = await saveWork(work, videoId)
    if (state !== 200) return msg(text)
    isSaved.value = true
    msg(L(videoId ? '编辑成功！' : '发布成功！'), 'none', work.type === 1 ? 500 : 1000)
    events.emit('updateState')
    returnToAuthor(1000)
  }))
  const publish = () => {
    if (isSaved.value) return
    const [, fault] = faults().find(([isThere]) => isThere) ?? []
    if (fault) msg(L(fault))
    else send()
  }
  return { publish, isSaved }
}
