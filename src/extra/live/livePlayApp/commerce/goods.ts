import type { Id } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import { normalizeSocketPayload } from '../room'

export const productIdOf = ({ defaultProductId, productId }: LiveGoods) => defaultProductId || productId

/** The server's `soldOut` decides (0 is sold out); without it, the stock left for the room. */
export const isSoldOut = ({ soldOut, videoGoodsStock }: LiveGoods) =>
  soldOut == null || soldOut === '' ? Number(videoGoodsStock) <= 0 : Number(soldOut) === 0

const amount = (value: unknown) => Number(value) || 0

/** The products of a goods. Without a product list, the goods itself counts as its only product, with the room's stock. */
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

/** Index of an event's goods in the list; -1 when it isn't there. */
export const findLiveGoodsIndex = (rows: LiveGoods[], goods: Names) => rows.findIndex((row) =>
  areSame(goods.goodsId || goods.gid, row.goodsId || row.gid) || areSame(goods.videoGoodsId, row.videoGoodsId))

type Marks = Names & Partial<Record<'liveId' | 'live_id' | 'linkState' | 'popState' | 'state', Id>>
type GoodsEvent = Marks & { videoGoods?: unknown, goods?: unknown, data?: unknown }

const firstOf = (...values: (Id | undefined)[]) => values.find((value) => value != null && value !== '') ?? undefined

/** Reads a socket event about a goods. The goods' data is in one of several fields, or in the event itself. */
export const readGoodsEvent = (payload: unknown) => {
  const outer = normalizeSocketPayload<GoodsEvent>(payload)
  const goods = normalizeSocketPayload<Marks>(outer.videoGoods || outer.goods || outer.data || outer)
  const linkState = firstOf(goods.linkState, goods.popState, outer.linkState, outer.popState, outer.state)
  return {
    goods,
    liveId: firstOf(outer.liveId, outer.live_id, goods.liveId, goods.live_id),
    /** 1: the streamer presents the goods, 0: no longer; undefined if missing in the event. */
    linkState: linkState === undefined ? undefined : Number(linkState),
  }
}
