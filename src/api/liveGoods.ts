import type { GoodsRow, Id, Money } from '@/api/goods'
import type { Paged, PageQuery } from '@/api/paged'
import { act, ask } from '@/utils/request'

/** What can be bought of a goods. */
export interface LiveProduct { productId: Id, productPrice?: Money, productStock: Id, specValues?: string, mainImage?: string }

/** A goods that a live room sells. */
export interface LiveGoods extends GoodsRow {
  /** Stands in for `goodsId`. */
  gid?: Id
  /** Names the goods in this room. */
  videoGoodsId?: Id
  /** What is left of it for this room. */
  videoGoodsStock?: Id
  /** 1 while the anchor shows it; `popState` is the older name. */
  linkState?: Id
  popState?: Id
  /** The number that the anchor calls it by. */
  linkNum?: Id
  /** 0: sold out. */
  soldOut?: Id
  salesQuantity?: Id
  listProduct?: LiveProduct[]
  specValues?: string
}

const whole = (goods: LiveGoods): LiveGoods => ({
  ...goods,
  videoGoodsStock: goods.videoGoodsStock ?? goods.goodsStock,
  linkState: Number(goods.linkState ?? Number(Number(goods.popState) === 1)),
})

/** The goods of a live room, in the anchor's order. */
export const liveGoodsList = async (data: PageQuery & { liveId: Id, storeId: Id }) => {
  const answer = await ask<Paged<LiveGoods>>({ url: 'v3/goods/front/goods/liveGoodsList', data })
  return answer.data?.list ? { ...answer, data: { ...answer.data, list: answer.data.list.map(whole) } } : answer
}

/** Tells the mall that a lucky bag's time is up; every viewer's phone does. */
export const endBag = (bagId: Id, liveId: Id) =>
  act({ method: 'GET', url: 'v3/video/seller/video/live/endBag', data: { bagId, liveId } })
