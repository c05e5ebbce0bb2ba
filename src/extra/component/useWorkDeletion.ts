import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import { deleteWork, workDetail } from '@/api/works'
import { useOnce } from '@/composables/useOnce'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

/** Deletes one of the member's own works: returns true once the work is deleted, even if the response was lost. */
export const useWorkDeletion = () => {
  const { run } = useOnce('')
  return async (videoId: Id) => {
    const done = await run({
      row: videoId,
      send: () => deleteWork(videoId),
      find: async () => (await workDetail(videoId)).state === AnswerState.WorkUnavailable && { msg: L('删除成功') },
      change: 'workChanged',
    })
    msg(done?.msg)
    return Boolean(done)
  }
}
