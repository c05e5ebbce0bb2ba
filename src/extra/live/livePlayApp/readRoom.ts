import { liveDetail } from '@/api/live'
import type { RoomDetail } from '@/api/liveRoom'
import type { Answer } from '@/utils/request'
import { logError } from './log'
import type { Room } from './roomState'

/** What the mall tells of a room; undefined when nobody has answered. An answer that may not know yet that the anchor was followed is asked for anew. */
export const readRoom = async (room: Room, context: string): Promise<Answer<RoomDetail> | undefined> => {
  const { isFollow } = room.liveDetail
  const answer = await liveDetail<RoomDetail>(room.live_id).catch((error: unknown) => logError(context, error))
  return room.liveDetail.isFollow === isFollow ? answer ?? undefined : readRoom(room, context)
}
