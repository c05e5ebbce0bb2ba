import type { Id } from '@/api/goods'
import { percentDecode } from '@/utils/base'

/** What a link or a scanned code says of the goods to open. */
export interface Entry {
  productId: Id
  goodsId: Id
  /** Of a same-city store. */
  isSameCity: boolean
  /** The live room that sells it; 0 is none. */
  liveId: number
  /** The promoter whose link it was. */
  u: string
}

/** Codes are short: they pack "productId,goodsId,…" into `scene`, where the last part is 2 for same-city goods, else a promoter. */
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
