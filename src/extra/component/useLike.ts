import type { Id } from '@/api/goods'
import { likeWork, workDetail, type VideoInfo } from '@/api/works'
import { useOnce } from '@/composables/useOnce'
import { TransportError } from '@/shell'
import type { Answer } from '@/utils/request'

type Liked = Pick<VideoInfo, 'isLike' | 'likeNum'>

interface Like {
  /** Toggles the like; the response holds the new number of likes. */
  send: () => Promise<Answer<number>>
  /** The like's present state on the server; false when the liked item was deleted, undefined when unknown. */
  read: () => Promise<Liked | false | undefined>
}

/**
 * Likes or unlikes something; true once that is done. The request toggles the like, so a request that arrives twice undoes itself.
 * After an unexpected number of likes, or a lost response, the present state is therefore read from the server.
 */
export const useLike = () => {
  const { run } = useOnce(undefined, { mayLeave: true })

  return async (row: Liked, { send, read }: Like) => {
    const isLiked = Boolean(row.isLike)
    const expected = row.likeNum + (isLiked ? -1 : 1)
    const done = await run({
      // `useOnce` looks up an earlier attempt for the same `row`. A reloaded list has new objects, so its likes count as new.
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
