import type { Id } from '@/api/goods'
import { likeWork, workDetail, type VideoInfo } from '@/api/works'
import { useOnce } from '@/composables/useOnce'
import { TransportError } from '@/shell'
import type { Answer } from '@/utils/request'

type Liked = Pick<VideoInfo, 'isLike' | 'likeNum'>

interface Like {
  /** Answers how many like it now. */
  send: () => Promise<Answer<number>>
  /** What the mall knows of it; false when it has gone, undefined when nobody can tell. */
  read: () => Promise<Liked | false | undefined>
}

/**
 * Likes something, or no longer: true once that is done. The call turns the mall's mark over, and one that arrives twice takes itself back.
 * So after a number that doesn't fit, as after no answer, the mall is asked how things stand.
 */
export const useLike = () => {
  const { run } = useOnce(undefined, { mayLeave: true })

  return async (row: Liked, { send, read }: Like) => {
    const isLiked = Boolean(row.isLike)
    const expected = Number(row.likeNum) + (isLiked ? -1 : 1)
    const done = await run({
      // Once it has been read anew, no earlier attempt is open.
      row,
      send: async () => {
        const answer = await send()
        if (answer.state === 200 && Number(answer.data) !== expected) throw new TransportError('request:fail twice')
        return answer
      },
      find: async () => {
        const now = await read()
        return now && Boolean(now.isLike) !== isLiked && { data: now.likeNum }
      },
    })
    if (!done) return false
    Object.assign(row, { isLike: !isLiked, likeNum: done.data })
    return true
  }
}

/** The same for a work. */
export const useWorkLike = () => {
  const like = useLike()
  return (work: Liked, id: Id) => like(work, {
    send: async () => {
      const answer = await likeWork(id)
      return { ...answer, data: answer.data?.likeNum }
    },
    read: async () => (await workDetail(id)).data?.videoInfo,
  })
}
