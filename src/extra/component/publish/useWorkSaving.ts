import { authorWorks } from '@/api/authorCentre'
import { saveWork, type ArticleToSend, type VideoToSend } from '@/api/publish'
import { VideoType } from '@/api/works'
import { useBusy } from '@/composables/useBusy'
import { useOnce } from '@/composables/useOnce'
import { L } from '@/utils/base'
import { frequentyleClick, msg } from '@/utils/common'
import { findRow } from '@/utils/findRow'
import { useAuthorReturn } from './useAuthorReturn'

type WorkToSend = VideoToSend | ArticleToSend

/** Finds a new work by its picture, which was uploaded only for this work. */
const findPublished = (work: WorkToSend) => {
  const [picture = ''] = (work.type === VideoType.Video ? work.videoThemeImage : work.videoImage).split(',')
  return findRow(authorWorks, ({ videoImage }) => videoImage.includes(picture), 1)
}

/**
 * Publishes a new work, or saves the existing work `videoId`, and returns to the author's page. Repeated taps send the work once.
 * `faults` lists the form's possible errors: whether each applies, and its message. `workToSend` returns undefined after showing an error.
 */
export const useWorkSaving = (videoId: string | undefined, faults: () => [isThere: boolean, text: string][], workToSend: () => WorkToSend | Promise<WorkToSend | undefined>) => {
  const { run } = useBusy()
  const { run: runOnce, isBusy: isSending } = useOnce('')
  const returnToAuthor = useAuthorReturn()

  const send = frequentyleClick(() => run(async () => {
    const work = await workToSend()
    if (!work) return
    const done = await runOnce({
      content: work,
      change: 'workChanged',
      send: () => saveWork(work, videoId),
      // Changes to an existing work can simply be sent again.
      find: async () => !videoId && await findPublished(work) && {},
    })
    if (!done) return
    msg(L(videoId ? '编辑成功！' : '发布成功！'), 'none', work.type === VideoType.Video ? 500 : 1000)
    returnToAuthor(1000)
  }))
  const publish = () => {
    const [, fault] = faults().find(([isThere]) => isThere) ?? []
    if (fault) msg(L(fault))
    else send()
  }
  return { publish, isSending }
}
