import type { GoodsRow, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** A product (SKU) of the goods. */
export interface LiveProduct { productId: Id, productPrice?: Money, productStock: number, specValues?: string, mainImage?: string }

export interface LiveGoods extends GoodsRow {
  /** Used if `goodsId` is missing. */
  gid?: Id
  /** Id that these goods have only in this live room. */
  videoGoodsId?: Id
  /** Stock left for this live room. */
  videoGoodsStock?: number
  /** 1 while the streamer presents these goods. Some responses use `popState` instead. */
  linkState?: number
  popState?: number
  /** Number under which the streamer announces these goods. */
  linkNum?: Id
  /** 0: sold out. */
  soldOut?: number
  salesQuantity?: Id
  listProduct?: LiveProduct[]
  specValues?: string
}

const whole = (goods: LiveGoods): LiveGoods => ({
  ...goods,
  videoGoodsStock: goods.videoGoodsStock ?? goods.goodsStock,
  linkState: goods.linkState ?? Number(goods.popState === 1),
})

/** The goods of a live room, in the streamer's order. */
export const liveGoodsList = async (data: PageQuery & { liveId: Id, storeId: Id }) => {
  const answer = await ask<Paged<LiveGoods>>({ url: 'v3/goods/front/goods/liveGoodsList', data })
  return answer.data?.list ? { ...answer, data: { ...answer.data, list: answer.data.list.map(whole) } } : answer
}

/** Reports that a lucky bag's time is up. Every viewer's phone sends this. */
export const endBag = (bagId: Id, liveId: Id) =>
  act({ method: 'GET', url: 'v3/video/seller/video/live/endBag', data: { bagId, liveId } })
