import { authorPage, followAuthor, type AuthorRow } from '@/api/author'
import type { Id } from '@/api/goods'
import { useOnce } from '@/composables/useOnce'
import { events, useEvent } from '@/shell'

/** An author, or a live room with the data of its streamer. */
type Followed = Partial<Pick<AuthorRow, 'authorId' | 'isFollow' | 'fansNum'>>

/**
 * Follows or unfollows an author; returns undefined after a failure. `shown` returns the authors on the calling page: their
 * data is updated when they are followed anywhere in the app. `liveId` is the live room in which the user follows the author.
 */
export const useFollow = (shown: () => Followed[] = () => []) => {
  useEvent('authorFollowed', ({ authorId, ...now }) => {
    for (const author of shown()) if (String(author.authorId) === String(authorId)) Object.assign(author, now)
  })

  const { run } = useOnce(undefined, { mayLeave: true })
  return async ({ authorId, isFollow, fansNum }: Followed, liveId?: Id) => {
    if (!authorId) return undefined
    const isNew = !isFollow
    const done = await run({
      row: `${authorId} ${isNew}`,
      send: () => followAuthor(authorId, isNew, liveId),
      find: async () => {
        const { state, data } = await authorPage(authorId)
        return state === 200 ? Boolean(data.isFollow) === isNew && { data: { FansNum: data.fansNum } } : undefined
      },
    })
    if (done) events.emit('authorFollowed', { authorId, isFollow: isNew, fansNum: done.data?.FansNum ?? fansNum })
    return done
  }
}
