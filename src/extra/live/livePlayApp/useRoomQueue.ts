import { onScopeDispose } from 'vue'
import type { Id } from '@/api/goods'
import { moreRooms, nextLiveList } from '@/api/liveRoom'
import { L } from '@/utils/base'
import { checkPaginationHasMore } from '@/utils/common'
import type { Answer } from '@/utils/request'
import type { Entry } from './entry'
import { logError } from './room'

const batch = 3
const retryPause = 1200
const maxRetries = 2

export const isGood = ({ state, code }: Answer & { code?: number }) => state === 200 || code === 200

/** Loads the rooms that follow the first one: from the list that the viewer came from, or from the mall's list. */
export const useRoomQueue = (entry: Entry, append: (ids: Id[]) => void, isVisible: () => boolean) => {
  const { live_id, label_id: labelId, enterSource, sourceQueueToken } = entry
  const isFromList = enterSource === 'LIVE_LIST'
  let hasMore = true
  let livePn = 1
  let nextCursorLiveId: Id = live_id
  let request: Promise<void> | undefined
  let retries = 0
  let nextTry: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(nextTry))

  const readMore = async () => {
    const answer = await moreRooms({ liveId: live_id, labelId, current: livePn, pageSize: batch })
    if (!isGood(answer)) throw new Error(answer.msg || L('直播列表加载失败'))
    const { list, pagination } = answer.data
    append(list.map(({ liveId }) => liveId))
    hasMore = checkPaginationHasMore(pagination)
    if (hasMore) livePn += 1
  }

  const readNext = async () => {
    if (!hasMore) return
    const answer = await nextLiveList({ currentLiveId: nextCursorLiveId, enterSource, limit: batch, ...isFromList && sourceQueueToken && { sourceQueueToken } })
    if (!isGood(answer)) throw new Error(answer.msg || L('直播列表加载失败'))
    const { nextLiveIds = [], hasNext } = answer.data
    append(nextLiveIds)
    hasMore = Boolean(hasNext)
    nextCursorLiveId = nextLiveIds.at(-1) ?? nextCursorLiveId
  }

  const load = async () => {
    try {
      await (isFromList || enterSource === 'HOME_CAROUSEL' ? readNext() : readMore())
      retries = 0
    } catch (error) {
      if (isVisible() && retries < maxRetries) {
        retries += 1
        nextTry = setTimeout(() => getLiveList().catch((failure) => logError('list_retry', failure)), retryPause * retries)
      }
      throw error
    } finally {
      request = undefined
    }
  }

  /** Calls during a running request don't send another one, but wait for its end. */
  const getLiveList = (): Promise<void> => request ??= load()

  return { getLiveList, liveHasmore: () => hasMore }
}
