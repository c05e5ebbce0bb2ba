import { onScopeDispose, ref, shallowRef, watchEffect } from 'vue'
import type { LiveGoods } from '@/api/liveGoods'
import { useLiveRoom } from '../room'

/** Of several, each stays this long, and the next one comes. */
const stay = 5000
const pace = 5800

/** The card over the room's picture: one goods, or several in turn. */
export const useGoodsCard = () => {
  const room = useLiveRoom()
  const activeGoodsCard = shallowRef<LiveGoods>()
  const activeGoodsIndex = ref(0)
  /** It has left the screen, until the next one comes. */
  const isOut = ref(false)
  watchEffect(() => void (room.goodsCardVisible = Boolean(activeGoodsCard.value)))

  let goodsCarouselTimer: ReturnType<typeof setTimeout> | undefined
  let goodsCarouselExitTimer: typeof goodsCarouselTimer
  /** What shows stays. */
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
