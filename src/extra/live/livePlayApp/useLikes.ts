import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { LiveRoom } from './room'
import { canInteract } from './roomState'
import { notSendDamu } from './useComments'

/** Sends the viewer's likes, and updates the numbers of viewers and likes. */
export const useLikes = (room: LiveRoom) => {
  const add_heart = () => {
    const { currentLive } = room
    if (!currentLive || !canInteract(currentLive)) return notSendDamu(currentLive)
    if (!useStore().hasLogin) return room.goLogin()
    if (!room.send('update_like_num', { author_id: currentLive.liveDetail.authorId, live_id: currentLive.live_id })) return msg(L('网络连接异常，请稍后重试'))
    currentLive.given += 1
  }

  room.hear<{ click_num: number }>('get_click_num', ({ click_num = 0 }) => {
    if (room.currentLive) room.currentLive.viewers = click_num
  })
  room.hear<{ like_num: number }>('get_like_num', ({ like_num = 0 }) => {
    if (room.currentLive) room.currentLive.likes = like_num
  })
  return { add_heart }
}
