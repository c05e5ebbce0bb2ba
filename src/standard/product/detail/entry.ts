import type { Id } from '@/api/goods'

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

const decoded = (text: string, times: number): string => {
  try {
    return times ? decoded(decodeURIComponent(text), times - 1) : text
  } catch {
    return text
  }
}

/** Codes are short: they pack "productId,goodsId,…" into `scene`, where the last part is 2 for same-city goods, else a promoter. */
const unpack = (scene: string): Entry => {
  const [productId = '', goodsId = '', last = ''] = decoded(scene, 2).split(',')
  return { productId, goodsId, isSameCity: last === '2', liveId: 0, u: last === '2' ? '' : last }
}

export const readEntry = (query: Record<string, string | undefined>): Entry => query.scene ? unpack(query.scene) : {
  productId: query.productId ?? '',
  goodsId: query.goodsId ?? '',
  isSameCity: Number(query.shopType) === 2,
  liveId: Number(query.liveId || query.isLive) || 0,
  u: decoded(query.u ?? '', 1),
}
