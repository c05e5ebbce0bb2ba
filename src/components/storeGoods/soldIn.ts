import type { GoodsRow } from '@/api/goods'

/** How many have bought it; a card has no room for that beside a very long price. */
export const soldIn = ({ saleNum, goodsPrice }: GoodsRow, isGrid: boolean) =>
  isGrid && Number(goodsPrice) >= 999_999.99 ? undefined : saleNum ?? 0
