import { ShopType, type Id } from '@/api/goods'
import { percentDecode } from '@/utils/base'

/** The goods that a link or a scanned code leads to. */
export interface Entry {
  productId: Id
  goodsId: Id
  /** Whether a same-city store sells the goods. */
  isSameCity: boolean
  /** The live room that sells the goods; 0 for none. */
  liveId: number
  /** Code of the promoter who shared the link. */
  u: string
}

/** Reads the text of a scanned code: "productId,goodsId,…". The last value is 2 for same-city goods, otherwise the promoter's code. */
const unpack = (scene: string): Entry => {
  const [productId = '', goodsId = '', last = ''] = percentDecode(scene, 2).split(',')
  const isSameCity = last === String(ShopType.SameCity)
  return { productId, goodsId, isSameCity, liveId: 0, u: isSameCity ? '' : last }
}

export const readEntry = (query: Record<string, string | undefined>): Entry => query.scene ? { ...unpack(query.scene), ...query.productId && { productId: query.productId } } : {
  productId: query.productId ?? '',
  goodsId: query.goodsId ?? '',
  isSameCity: Number(query.shopType) === ShopType.SameCity,
  liveId: Number(query.liveId || query.isLive) || 0,
  u: percentDecode(query.u),
}
