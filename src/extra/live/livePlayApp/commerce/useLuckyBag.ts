import { computed, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { endBag } from '@/api/liveGoods'
import type { LuckyBag } from '@/api/liveRoom'
import { useCountdown } from '@/composables/useCountdown'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { logError, useLiveRoom } from '../room'
import { countdownText, hasWon, secondsLeft, tasksOf } from './luckyBag'
import { useBagSocket } from './useBagSocket'
import { useFollowFirst } from './useFollowFirst'

const offline = '网络连接异常，请稍后重试'

/** The room's lucky bag, a prize draw. Members who meet its conditions can take part. They learn the result when the countdown ends. */
export const useLuckyBag = () => {
  const room = useLiveRoom()
  const store = useStore()
  const bag = shallowRef<LuckyBag>()
  /** The bag that the result belongs to; the streamer may have started another bag since. */
  const drawnBag = shallowRef<LuckyBag>()
  const bagVisible = ref(false)
  /** "claim" tells winners where to find the prize. */
  const dialogMode = ref<'join' | 'win' | 'lose' | 'claim'>('join')
  const dialogVisible = ref(false)
  const joining = ref(false)
  const joined = ref(false)
  const commentSent = ref(false)
  let endingNotified = false

  const socket = useBagSocket(() => bag.value, {
    onKnown: (isJoined) => {
      joined.value = isJoined
      show('join')
    },
    onJoined: (isJoined, text) => setJoinResult(isJoined, text),
    onSilence: () => msg(L('参与状态查询失败，请稍后重试')),
  })
  const setJoinResult = (isJoined: boolean, text?: string) => {
    joining.value = false
    joined.value = isJoined
    msg(text || (isJoined ? L('参与成功') : L('参与失败，请稍后重试')))
    if (isJoined) closeDialog()
  }

  const show = (mode: typeof dialogMode.value) => {
    dialogMode.value = mode
    dialogVisible.value = true
  }

  const closeDialog = () => {
    endFollow()
    joining.value = false
    dialogVisible.value = false
  }

  /** Sends the required comment first, if the bag has that condition. */
  const join = async () => {
    const asked = bag.value
    if (!asked || joining.value) return
    if (tasksOf(asked).needsComment && !commentSent.value) {
      const text = asked.taskContentStr?.trim()
      if (!text) return msg(L('福袋评论内容为空'))
      joining.value = true
      const isAccepted = await room.comment(text)
      if (asked.bagId !== bag.value?.bagId) return
      commentSent.value = isAccepted
      if (!isAccepted) return void (joining.value = false)
    }
    joining.value = true
    if (!socket.joinBag()) setJoinResult(false, L(offline))
  }
  const { requestFollow, followAndGoOn, endFollow } = useFollowFirst(join)
  const handleJoinClick = () => {
    if (joining.value || joined.value) return undefined
    return tasksOf(bag.value!).needsFollow ? followAndGoOn() : join()
  }

  const openBag = () => {
    if (joined.value) return show('join')
    if (!store.hasLogin) return room.goLogin()
    if (!socket.checkBagStatus()) msg(L(offline))
  }

  const ids = () => ({ live_id: room.currentLive?.live_id, bag_id: bag.value?.bagId })
  const handleBagEnding = () => {
    if (endingNotified) return
    endingNotified = true
    room.send('end_bag', ids())
  }
  const handleBagEnded = () => {
    bagVisible.value = false
    if (dialogMode.value === 'join') closeDialog()
    socket.endAction()
    if (bag.value && room.currentLive) endBag(bag.value.bagId, room.currentLive.live_id).catch((error) => logError('end_bag', error))
  }
  const { seconds, countFrom, stop } = useCountdown(handleBagEnded)
  watch(seconds, (left) => {
    if (left > 0 && left <= 2) handleBagEnding()
  })

  const setBag = (next: LuckyBag) => {
    if (String(next.bagId) !== String(bag.value?.bagId)) {
      joined.value = next.joined ?? false
      joining.value = false
      commentSent.value = false
      endingNotified = false
      endFollow()
    }
    bag.value = next
    const left = secondsLeft(next)
    bagVisible.value = left > 0
    countFrom(left)
    if (left) return
    handleBagEnding()
    handleBagEnded()
  }
  const clearBag = () => {
    stop()
    socket.endAction()
    closeDialog()
    bag.value = undefined
    bagVisible.value = false
    joined.value = false
  }

  const handleLottery = ({ member_id, bag_info }: { member_id?: unknown, bag_info?: LuckyBag }) => {
    if (!joined.value) return
    stop()
    drawnBag.value = bag_info ?? bag.value
    bagVisible.value = false
    show(hasWon(member_id, store.userInfo.memberId) ? 'win' : 'lose')
  }

  room.hear<LuckyBag>('bag_msg', (next) => {
    if (next.bagId) setBag(next as LuckyBag)
  })
  room.hear('lottery_msg', handleLottery)
  room.on('detail', () => {
    const { currentBagInfo, currentBagJoined } = room.currentLive?.liveDetail ?? {}
    if (currentBagInfo?.bagId) setBag({ ...currentBagInfo, joined: currentBagJoined })
  })
  room.on('disconnect', () => {
    if (bag.value) room.send('out_live', { ...ids(), member_id: store.userInfo.memberId })
  })
  room.on('hide', clearBag)
  room.on('close', clearBag)
  onScopeDispose(clearBag)

  return reactive({
    bag, drawnBag, bagVisible, dialogMode, dialogVisible, joining, joined, commentSent,
    countdownText: computed(() => countdownText(seconds.value)),
    openBag, handleJoinClick, requestFollow, closeDialog,
  })
}
export type LuckyBagModel = ReturnType<typeof useLuckyBag>
