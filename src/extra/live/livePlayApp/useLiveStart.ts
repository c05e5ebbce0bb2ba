import { onScopeDispose } from 'vue'
import { LiveState } from '@/api/live'
import type { RoomChecks } from './useRoomChecks'
import type { Rooms } from './useRooms'

/** In ms: pause between two checks. */
const interval = 15_000

/**
 * Plays an announced live stream once it has begun: until then, the room asks its viewers to wait.
 * The server is checked repeatedly, because it sends socket events only to rooms that play.
 */
export const useLiveStart = ({ currentLive, isWatched, getLiveInfo }: Rooms, { fetchLatestRoomDetail }: RoomChecks) => {
  const check = async () => {
    const room = currentLive.value
    if (!room) return
    const isWaiting = () => room.roomStatus === 'waiting' && isWatched(room)
    const detail = isWaiting() ? await fetchLatestRoomDetail(room) : undefined
    if (detail && detail.liveState !== LiveState.Announced && isWaiting()) void getLiveInfo(room, true)
  }
  const timer = setInterval(check, interval)
  onScopeDispose(() => clearInterval(timer))
}
