import { GoodsState } from '@/api/goods'
import type { PointsGoodsDetail, PointsProduct } from '@/api/integral'

/** Reason why the goods can't be bought with points; undefined if they can. */
export const obstacleTo = ({ state }: PointsGoodsDetail, { productStock }: PointsProduct) =>
  state !== GoodsState.OnSale ? '商品已下架' : productStock ? undefined : '库存不足'
