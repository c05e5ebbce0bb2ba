import { goBack, replaceAll, stack } from '@/shell'
import { getLivePlayPath } from '@/utils/common'

interface Room { live_id?: number | string }
/** What a live room's page exposes. */
interface LiveRoomPage extends Room {
  currentLive?: Room
  videoList?: Room[]
  liveCurrent?: number
  resetAfterLivePay?: () => void
}

const roomPaths = ['extra/live/livePlay', 'extra/live/livePlayApp']

export const roomOf = ({ currentLive, videoList, liveCurrent, live_id }: LiveRoomPage): number =>
  Number(currentLive?.live_id ?? videoList?.[liveCurrent ?? 0]?.live_id ?? live_id)

/** Back to the room where the buyer came from; opened anew when it isn't there any more. */
export const returnToRoom = (liveId: number) => {
  const isRoom = ({ route, exposed }: typeof stack[number]) => roomPaths.includes(route) && roomOf(exposed as LiveRoomPage ?? {}) === liveId
  const below = stack.slice(0, -1)
  const steps = below.reverse().findIndex(isRoom) + 1
  if (!steps) return replaceAll(getLivePlayPath(), { live_id: liveId })
  const page = below[steps - 1]!.exposed as LiveRoomPage
  page.resetAfterLivePay?.()
  return goBack(steps)
}
