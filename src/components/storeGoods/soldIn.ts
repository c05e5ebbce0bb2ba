import type { GoodsRow } from '@/api/goods'

/** Number of buyers. Undefined on a card whose price is so long that it leaves no room. */
export const soldIn = ({ saleNum, goodsPrice }: GoodsRow, isGrid: boolean) =>
  isGrid && Number(goodsPrice) >= 999_999.99 ? undefined : saleNum ?? 0
