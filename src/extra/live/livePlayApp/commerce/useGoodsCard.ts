import { onScopeDispose, ref, shallowRef, watchEffect } from 'vue'
import type { LiveGoods } from '@/api/liveGoods'
import { useLiveRoom } from '../room'

/** Times in ms for cards that are shown in turn. `stay`: how long each card is visible. `pace`: time from the start of one card to the start of the next. */
const stay = 5000
const pace = 5800

/** Card over the room's video. Shows the same goods all the time, or several goods in turn. */
export const useGoodsCard = () => {
  const room = useLiveRoom()
  const activeGoodsCard = shallowRef<LiveGoods>()
  const activeGoodsIndex = ref(0)
  /** The card has left the screen, and the next card is about to appear. */
  const isOut = ref(false)
  watchEffect(() => void (room.goodsCardVisible = Boolean(activeGoodsCard.value)))

  let goodsCarouselTimer: ReturnType<typeof setTimeout> | undefined
  let goodsCarouselExitTimer: typeof goodsCarouselTimer
  /** Stops the rotation; the visible card stays. */
  const rest = () => {
    clearTimeout(goodsCarouselTimer)
    clearTimeout(goodsCarouselExitTimer)
  }

  const displayGoodsCard = (goods: LiveGoods, index: number) => {
    rest()
    activeGoodsCard.value = goods
    activeGoodsIndex.value = index
    isOut.value = false
  }
  const closeGoodsCard = () => {
    rest()
    activeGoodsCard.value = undefined
  }
  const startGoodsRotation = (rows: LiveGoods[]) => {
    if (!rows.length) return closeGoodsCard()
    const turn = (index: number) => {
      displayGoodsCard(rows[index]!, index)
      goodsCarouselExitTimer = setTimeout(() => void (isOut.value = true), stay)
      goodsCarouselTimer = setTimeout(() => turn((index + 1) % rows.length), pace)
    }
    turn(0)
  }
  onScopeDispose(closeGoodsCard)

  return { activeGoodsCard, activeGoodsIndex, isOut, displayGoodsCard, closeGoodsCard, startGoodsRotation, rest }
}
