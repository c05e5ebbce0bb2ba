import { goBack, replaceAll, stack } from '@/shell'
import { getLivePlayPath } from '@/utils/common'

interface Room { live_id?: number | string }
/** Fields that a live room's page exposes. */
interface LiveRoomPage extends Room {
  currentLive?: Room
  videoList?: Room[]
  liveCurrent?: number
  resetAfterLivePay?: () => void
}

const roomPaths = ['extra/live/livePlay', 'extra/live/livePlayApp']

const roomOf = ({ currentLive, videoList, liveCurrent, live_id }: LiveRoomPage): number =>
  Number(currentLive?.live_id ?? videoList?.[liveCurrent ?? 0]?.live_id ?? live_id)

/** Returns to the live room that the buyer came from, or opens it anew if its page is gone. */
export const returnToRoom = (liveId: number) => {
  const isRoom = ({ route, exposed }: typeof stack[number]) => roomPaths.includes(route) && roomOf(exposed as LiveRoomPage ?? {}) === liveId
  const below = stack.slice(0, -1)
  const steps = below.reverse().findIndex(isRoom) + 1
  if (!steps) return replaceAll(getLivePlayPath(), { live_id: liveId })
  const page = below[steps - 1]!.exposed as LiveRoomPage
  page.resetAfterLivePay?.()
  return goBack(steps)
}
