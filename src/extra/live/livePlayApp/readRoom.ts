import { liveDetail } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import type { Answer } from '@/utils/request'
import { logError } from './log'
import type { Room } from './roomState'

/** Reads a room; undefined when the request failed. A follow meanwhile may be missing in the response: the room is then read again. */
export const readRoom = async (room: Room, context: string): Promise<Answer<RoomDetail> | undefined> => {
  const { isFollow } = room.liveDetail
  const answer = await liveDetail<RoomDetail>(room.live_id).catch((error: unknown) => logError(context, error))
  return room.liveDetail.isFollow === isFollow ? answer ?? undefined : readRoom(room, context)
}
