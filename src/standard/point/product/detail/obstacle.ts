import { GoodsState } from '@/api/goods'
import type { PointsGoodsDetail, PointsProduct } from '@/api/integral'

/** Reason why goods can't be exchanged; undefined when they can. */
export const obstacleTo = ({ state }: PointsGoodsDetail, { productStock }: PointsProduct) =>
  state !== GoodsState.OnSale ? '商品已下架' : productStock ? undefined : '库存不足'
