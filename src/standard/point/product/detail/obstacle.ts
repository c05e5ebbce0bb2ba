import type { PointsGoodsDetail, PointsProduct } from '@/api/integral'

/** Reason why goods can't be exchanged; undefined when they can. */
export const obstacleTo = ({ state }: PointsGoodsDetail, { productStock }: PointsProduct) =>
  state !== 3 ? '商品已下架' : Number(productStock) ? undefined : '库存不足'
