import { liveDetail } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import type { Answer } from '@/utils/request'
import { logError } from './room'
import type { Room } from './roomState'

/** Loads the data of a room; undefined if the request fails. If the viewer follows or unfollows the streamer during the request, the data is loaded again, because the response may be outdated. */
export const readRoom = async (room: Room, context: string): Promise<Answer<RoomDetail> | undefined> => {
  const { isFollow } = room.liveDetail
  const answer = await liveDetail<RoomDetail>(room.live_id).catch((error: unknown) => logError(context, error))
  return room.liveDetail.isFollow === isFollow ? answer ?? undefined : readRoom(room, context)
}
