import type { CartLine } from '@/api/business'
import type { Id } from '@/api/goods'

/** Totals of the room's goods in the cart. The maps' keys are the IDs of goods or products. */
export interface LiveCartSummary {
  totalNum: number
  /** Price of the checked lines, with two decimals. */
  selectedAmount: string
  checkoutDisabled: boolean
  goodsBuyNumMap: Record<string, number>
  productBuyNumMap: Record<string, number>
  productCartMap: Record<string, CartLine>
}

export const emptySummary = (): LiveCartSummary => ({
  totalNum: 0,
  selectedAmount: '0.00',
  checkoutDisabled: true,
  goodsBuyNumMap: {},
  productBuyNumMap: {},
  productCartMap: {},
})

interface GoodsKeys { goodsId?: Id, gid?: Id, defaultProductId?: Id, productId?: Id }

/** Number of pieces of these goods in the cart. Looked up by goods ID first, then by product ID. */
export const getGoodsCartBuyNum = (
  { goodsId, gid, defaultProductId, productId }: GoodsKeys,
  { goodsBuyNumMap, productBuyNumMap }: Pick<LiveCartSummary, 'goodsBuyNumMap' | 'productBuyNumMap'>,
) => goodsBuyNumMap[goodsId || gid || ''] ?? productBuyNumMap[defaultProductId || productId || ''] ?? 0

export const formatCartBadge = (count: number) => count > 99 ? '99+' : String(count)
