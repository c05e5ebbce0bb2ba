import type { PointsGoodsDetail, PointsProduct } from '@/api/integral'

/** Why a goods can't be exchanged; nothing when it can. */
export const obstacleTo = ({ state }: PointsGoodsDetail, { productStock }: PointsProduct) =>
  state !== 3 ? '商品已下架' : Number(productStock) ? undefined : '库存不足'
