import type { GoodsRow } from '@/api/goods'

/** Number of buyers on a goods card. Undefined if a long price leaves no room for the number. */
export const soldIn = ({ saleNum, goodsPrice }: GoodsRow, isGrid: boolean) =>
  isGrid && Number(goodsPrice) >= 999_999.99 ? undefined : saleNum ?? 0
