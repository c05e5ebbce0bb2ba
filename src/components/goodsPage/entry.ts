import type { Id } from '@/api/goods'
import { percentDecode } from '@/utils/base'

/** The goods that a link or a scanned code leads to. */
export interface Entry {
  productId: Id
  goodsId: Id
  /** Whether a same-city store sells the goods. */
  isSameCity: boolean
  /** The live room that sells the goods; 0 is none. */
  liveId: number
  /** The promoter who shared the link. */
  u: string
}

/** Scanned codes are short: `scene` holds "productId,goodsId,…", where the last value is 2 for same-city goods, else the promoter. */
const unpack = (scene: string): Entry => {
  const [productId = '', goodsId = '', last = ''] = percentDecode(scene, 2).split(',')
  return { productId, goodsId, isSameCity: last === '2', liveId: 0, u: last === '2' ? '' : last }
}

export const readEntry = (query: Record<string, string | undefined>): Entry => query.scene ? unpack(query.scene) : {
  productId: query.productId ?? '',
  goodsId: query.goodsId ?? '',
  isSameCity: Number(query.shopType) === 2,
  liveId: Number(query.liveId || query.isLive) || 0,
  u: percentDecode(query.u),
}
