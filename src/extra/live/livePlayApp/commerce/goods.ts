import type { Id } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import { normalizeSocketPayload } from '../room'

export const productIdOf = ({ defaultProductId, productId }: LiveGoods) => defaultProductId || productId

/** On the card the mall's word counts, and without one what is left for the room. */
export const isSoldOut = ({ soldOut, videoGoodsStock }: LiveGoods) =>
  soldOut == null || soldOut === '' ? Number(videoGoodsStock) <= 0 : Number(soldOut) === 0

const amount = (value: unknown) => Number(value) || 0

/** What a buyer can choose from. A goods that names no products has one, with the room's stock. */
export const getProductList = (goods: LiveGoods): LiveProduct[] => {
  if (goods.listProduct?.length) return goods.listProduct
  const productId = productIdOf(goods)
  return productId
    ? [{
        productId,
        productPrice: goods.productPrice || goods.goodsPrice,
        productStock: amount(goods.videoGoodsStock ?? goods.productStock ?? goods.goodsStock),
        specValues: goods.specValues ?? '',
        mainImage: goods.goodsImage,
      }]
    : []
}

export const hasChoice = (goods: LiveGoods) => Number(goods.isSpec) === 1 || getProductList(goods).length > 1

type Names = Pick<LiveGoods, 'gid' | 'videoGoodsId'> & { goodsId?: Id }

export const isNamed = ({ goodsId, gid, videoGoodsId }: Names) => Boolean(goodsId || gid || videoGoodsId)

const areSame = (one: unknown, other: unknown) => Boolean(one) && String(one) === String(other)

/** Where the goods of an event stands in the list, -1 for nowhere. */
export const findLiveGoodsIndex = (rows: LiveGoods[], goods: Names) => rows.findIndex((row) =>
  areSame(goods.goodsId || goods.gid, row.goodsId || row.gid) || areSame(goods.videoGoodsId, row.videoGoodsId))

type Marks = Names & Partial<Record<'liveId' | 'live_id' | 'linkState' | 'popState' | 'state', Id>>
type GoodsEvent = Marks & { videoGoods?: unknown, goods?: unknown, data?: unknown }

const firstOf = (...values: (Id | undefined)[]) => values.find((value) => value != null && value !== '') ?? undefined

/** Reads an event of the live socket that concerns a goods, whichever way it is packed. */
export const readGoodsEvent = (payload: unknown) => {
  const outer = normalizeSocketPayload<GoodsEvent>(payload)
  const goods = normalizeSocketPayload<Marks>(outer.videoGoods || outer.goods || outer.data || outer)
  const linkState = firstOf(goods.linkState, goods.popState, outer.linkState, outer.popState, outer.state)
  return {
    goods,
    liveId: firstOf(outer.liveId, outer.live_id, goods.liveId, goods.live_id),
    /** 1 shown by the anchor, 0 no longer; undefined when the event doesn't say. */
    linkState: linkState === undefined ? undefined : Number(linkState),
  }
}
