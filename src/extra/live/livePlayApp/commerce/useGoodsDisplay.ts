import { onScopeDispose, shallowRef } from 'vue'
import { liveGoodsList, type LiveGoods } from '@/api/liveGoods'
import { L } from '@/utils/base'
import { isForRoom, logError, useLiveRoom } from '../room'
import { isGood } from '../useRoomQueue'
import { findLiveGoodsIndex, isNamed, readGoodsEvent } from './goods'
import { useGoodsCard } from './useGoodsCard'

/**
 * Chooses the goods on the card: the goods that the streamer presents (`linkState` 1), or else all goods in turn while the
 * streamer's slideshow is on.
 */
export const useGoodsDisplay = () => {
  const room = useLiveRoom()
  const goodsList = shallowRef<LiveGoods[]>([])
  const { activeGoodsCard, activeGoodsIndex, isOut, displayGoodsCard, closeGoodsCard, startGoodsRotation, rest } = useGoodsCard()

  /** True while the slideshow runs or waits for its goods. */
  let goodsSlideShowActive = false
  /** Incremented whenever the display stops, so that late responses are ignored. */
  let goodsDisplayVersion = 0

  const isLinkShown = () => activeGoodsCard.value?.linkState === 1

  const stopGoodsCarousel = (keepLinked = false) => {
    goodsDisplayVersion += 1
    goodsSlideShowActive = false
    if (keepLinked && isLinkShown()) rest()
    else closeGoodsCard()
  }

  const fetchLiveGoods = async () => {
    const live = room.currentLive
    const storeId = live?.liveDetail.storeId
    if (!live || !storeId) return []
    const answer = await liveGoodsList({ liveId: live.live_id, storeId, current: 1, pageSize: 100 })
    if (!isGood(answer)) throw new Error(answer.msg || L('直播商品加载失败'))
    const { list = [], pagination } = answer.data
    if (live === room.currentLive) {
      goodsList.value = list
      live.liveDetail.goodsNum = pagination?.total ?? list.length
    }
    return list
  }
  /** Reloads the goods and hands them to `show`, unless the display has been stopped meanwhile. */
  const readGoods = async (context: string, show: (rows: LiveGoods[]) => void = () => {}) => {
    const version = goodsDisplayVersion
    const rows = await fetchLiveGoods().catch((error: unknown) => void logError(context, error))
    if (version !== goodsDisplayVersion) return
    if (rows) show(rows)
    // The request has failed. If no card is visible, the slideshow counts as stopped, so that it can be started again.
    else goodsSlideShowActive &&= Boolean(activeGoodsCard.value)
  }

  const setStatus = (status: 0 | 1) => {
    if (room.currentLive) room.currentLive.liveDetail.goodsSlideshowStatus = status
  }
  /** Shows the goods that the streamer presents; false if there are none. */
  const showLinkedGoodsCard = (rows: LiveGoods[]) => {
    const index = rows.findIndex(({ linkState }) => linkState === 1)
    if (index < 0) return false
    setStatus(0)
    goodsSlideShowActive = false
    displayGoodsCard(rows[index]!, index)
    return true
  }
  const showGoods = (rows: LiveGoods[]) => showLinkedGoodsCard(rows) || (goodsSlideShowActive ? startGoodsRotation(rows) : closeGoodsCard())

  const startGoodsCarousel = () => {
    stopGoodsCarousel(true)
    goodsSlideShowActive = true
    void readGoods('goods_carousel', showGoods)
  }
  const applyGoodsSlideshowStatus = (status?: number) => {
    const isOn = status === 1
    setStatus(isOn ? 1 : 0)
    if (isOn && !goodsSlideShowActive) startGoodsCarousel()
    if (!isOn && (goodsSlideShowActive || activeGoodsCard.value && !isLinkShown())) stopGoodsCarousel(true)
  }

  const restoreGoodsDisplay = () => {
    stopGoodsCarousel()
    goodsSlideShowActive = room.currentLive?.liveDetail.goodsSlideshowStatus === 1
    void readGoods('restore_goods', showGoods)
  }

  const unlink = () => {
    stopGoodsCarousel()
    void readGoods('goods_unlink')
  }
  const showGoodsPop = ({ goods, linkState }: ReturnType<typeof readGoodsEvent>) => {
    setStatus(0)
    if (linkState === 0) return unlink()
    stopGoodsCarousel(true)
    const show = (rows: LiveGoods[]) => {
      const index = findLiveGoodsIndex(rows, goods)
      if (index >= 0) displayGoodsCard({ ...rows[index]!, linkState: 1 }, index)
      return index >= 0
    }
    if (!show(goodsList.value) && isNamed(goods)) void readGoods('goods_pop', show)
  }
  const handleLiveGoodsUpdate = (event: ReturnType<typeof readGoodsEvent>) => {
    if (event.linkState === 1) return showGoodsPop(event)
    if (event.linkState === 0) return unlink()
    stopGoodsCarousel(true)
    void readGoods('update_live_goods', showGoods)
  }
  const refreshLiveGoods = () => {
    if (activeGoodsCard.value) void readGoods('refresh_goods', showGoods)
  }

  const hearGoods = (name: string, handle: (event: ReturnType<typeof readGoodsEvent>) => void) => room.hear(name, (payload) => {
    const event = readGoodsEvent(payload)
    if (isForRoom(room.currentLive, event.liveId)) handle(event)
  })
  hearGoods('goods_pop', showGoodsPop)
  hearGoods('update_live_goods', handleLiveGoodsUpdate)
  room.hear('sold_out', refreshLiveGoods)
  room.hear('goods_slide_show', () => applyGoodsSlideshowStatus(1))
  room.hear('stop_slide_show', () => applyGoodsSlideshowStatus(0))
  room.hear<Record<string, number>>('live_room_state', (state) => {
    if ('goodsSlideshowStatus' in state && isForRoom(room.currentLive, state.liveId ?? state.live_id)) applyGoodsSlideshowStatus(state.goodsSlideshowStatus)
  })
  room.hear<LiveGoods>('sales_quantity_change', ({ videoGoodsId, salesQuantity }) => {
    const goods = activeGoodsCard.value
    if (goods && String(goods.videoGoodsId) === String(videoGoodsId)) activeGoodsCard.value = { ...goods, salesQuantity }
  })

  room.on('activate', () => void (room.currentLive?.roomStatus === 'playable' && restoreGoodsDisplay()))
  room.on('hide', () => stopGoodsCarousel())
  const leave = () => {
    stopGoodsCarousel()
    goodsList.value = []
  }
  room.on('close', leave)
  onScopeDispose(leave)

  return { activeGoodsCard, activeGoodsIndex, isOut }
}
