import { onScopeDispose } from 'vue'
import type { LuckyBag } from '@/api/liveRoom'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { useLiveRoom } from '../room'

const answerTime = 1500
const pause = 400

interface Results {
  /** Response to `checkBagStatus`: whether the member takes part. */
  onKnown: (isJoined: boolean) => void
  /** Result of `joinBag`. */
  onJoined: (isJoined: boolean, text?: string) => void
  /** `checkBagStatus` got no response. */
  onSilence: () => void
}

/**
 * Joins a lucky bag over the room's socket, or checks whether the member takes part. If the server doesn't confirm a join at
 * once, the list of participants is checked for the member. A request without a response is repeated.
 */
export const useBagSocket = (bag: () => LuckyBag | undefined, { onKnown, onJoined, onSilence }: Results) => {
  const room = useLiveRoom()
  const store = useStore()
  let bagStatusAction: 'open' | 'join' | undefined
  let bagStatusRetryCount = 0
  let bagStatusTimer: ReturnType<typeof setTimeout> | undefined

  const payload = () => ({ member_id: store.userInfo.memberId, live_id: room.currentLive?.live_id, bag_id: bag()?.bagId })

  const endAction = () => {
    clearTimeout(bagStatusTimer)
    bagStatusAction = undefined
  }
  onScopeDispose(endAction)

  const query = (delay: number) => {
    clearTimeout(bagStatusTimer)
    bagStatusTimer = setTimeout(() => {
      const isSent = Boolean(bag()) && room.send('is_cy', payload())
      if (isSent) bagStatusTimer = setTimeout(handleBagStatusTimeout, answerTime)
      else handleBagStatusTimeout()
    }, delay)
  }
  const handleBagStatusTimeout = () => {
    const action = bagStatusAction
    if (bagStatusRetryCount < (action === 'join' ? 2 : 1)) {
      bagStatusRetryCount += 1
      return query(pause)
    }
    endAction()
    if (action === 'join') onJoined(false, L('参与状态确认失败，请稍后重试'))
    else onSilence()
  }
  const begin = (action: 'open' | 'join', delay: number) => {
    bagStatusAction = action
    bagStatusRetryCount = 0
    query(delay)
  }

  room.hear<unknown[]>('cy_msg', (ids) => {
    if (!bagStatusAction || !Array.isArray(ids)) return
    const isJoined = ids.some((id) => String(id) === String(store.userInfo.memberId))
    clearTimeout(bagStatusTimer)
    if (bagStatusAction === 'join' && !isJoined) return handleBagStatusTimeout()
    const tell = bagStatusAction === 'join' ? onJoined : onKnown
    endAction()
    tell(isJoined)
  })

  room.hear<{ bag_id: number, joined: boolean, code: number, msg: string }>('hit_bag_result', ({ bag_id, joined: isJoined = false, code, msg: text }) => {
    const isOther = bag_id && String(bag_id) !== String(bag()?.bagId)
    if (bagStatusAction !== 'join' || isOther || !isJoined && !Number(code) && !text) return
    endAction()
    onJoined(isJoined, text)
  })

  return {
    endAction,
    /** Returns false if there is no connection. */
    checkBagStatus: () => {
      if (room.isConnected) begin('open', 0)
      return room.isConnected
    },
    joinBag: () => {
      const isSent = room.send('hit_bag', payload())
      if (isSent) begin('join', 500)
      return isSent
    },
  }
}
