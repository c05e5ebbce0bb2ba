import type { Id } from '@/api/goods'
import type { LiveGoods, LiveProduct } from '@/api/liveGoods'
import { L } from '@/utils/base'
import { msg, openFurther } from '@/utils/common'
import { normalizeSocketPayload, type LiveRoom } from '../room'

export const productIdOf = ({ defaultProductId, productId }: LiveGoods) => defaultProductId || productId

/** `soldOut` is 0 for goods that are sold out. If it is missing, the stock for this room decides. */
export const isSoldOut = ({ soldOut, videoGoodsStock }: LiveGoods) =>
  soldOut === undefined ? (videoGoodsStock ?? 1) <= 0 : soldOut === 0

/** The products of goods. Without a product list, the goods themselves are the only product, with the room's stock. */
export const getProductList = (goods: LiveGoods): LiveProduct[] => {
  if (goods.listProduct?.length) return goods.listProduct
  const productId = productIdOf(goods)
  return productId
    ? [{
        productId,
        productPrice: goods.productPrice || goods.goodsPrice,
        productStock: goods.videoGoodsStock ?? goods.productStock ?? goods.goodsStock ?? 0,
        specValues: goods.specValues ?? '',
        mainImage: goods.goodsImage,
      }]
    : []
}

/** Opens the page of the goods. Purchases there are recorded as sales of the live room. */
export const openLiveGoods = ({ currentLive, currentShopType }: LiveRoom, goods: LiveGoods) => {
  const productId = productIdOf(goods)
  if (!productId || !currentLive) return msg(L('商品信息不完整'))
  openFurther('/standard/product/detail', {
    productId,
    goodsId: goods.goodsId || undefined,
    liveId: currentLive.live_id,
    shopType: goods.shopType || currentShopType || undefined,
    storeId: goods.storeId || currentLive.liveDetail.storeId || undefined,
  })
}

export const hasChoice = (goods: LiveGoods) => goods.isSpec === 1 || getProductList(goods).length > 1

type Names = Pick<LiveGoods, 'gid' | 'videoGoodsId'> & { goodsId?: Id }

export const isNamed = ({ goodsId, gid, videoGoodsId }: Names) => Boolean(goodsId || gid || videoGoodsId)

const areSame = (one: unknown, other: unknown) => Boolean(one) && String(one) === String(other)

/** Index of an event's goods in the list; -1 if not found. */
export const findLiveGoodsIndex = (rows: LiveGoods[], goods: Names) => rows.findIndex((row) =>
  areSame(goods.goodsId || goods.gid, row.goodsId || row.gid) || areSame(goods.videoGoodsId, row.videoGoodsId))

type Marks = Names & Partial<Record<'liveId' | 'live_id', Id> & Record<'linkState' | 'popState' | 'state', number>>
type GoodsEvent = Marks & { videoGoods?: unknown, goods?: unknown, data?: unknown }

/** Reads a socket event about goods. The goods' data is in one of several fields, or in the event itself. */
export const readGoodsEvent = (outer: GoodsEvent) => {
  const goods = normalizeSocketPayload<Marks>(outer.videoGoods || outer.goods || outer.data || outer)
  return {
    goods,
    liveId: outer.liveId || outer.live_id || goods.liveId || goods.live_id || undefined,
    /** 1: the streamer presents the goods, 0: no longer; undefined if missing in the event. */
    linkState: goods.linkState ?? goods.popState ?? outer.linkState ?? outer.popState ?? outer.state,
  }
}
