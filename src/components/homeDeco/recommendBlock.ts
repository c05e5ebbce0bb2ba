import type { GoodsRow } from '@/api/goods'
import { L } from '@/utils/base'
import type { DecoBlock } from '@/utils/decoPage'

/** A block of recommended goods. */
export interface RecommendBlock extends DecoBlock {
  data?: { info?: GoodsRow[] }
  show_style?: 'small' | 'list' | 'big'
  /** 1: the mall chooses the goods of the small style, page by page. */
  recommend_type?: number | string
  isshow_sales?: number | string
  /** 1 to 4; anything else is none. */
  cart_icon_type?: number | string
  border_radius?: number | string
  border_style?: string
  goods_margin?: number | string
  page_margin?: number | string
}

/** How the office wants the cards of the small style. */
export const cardLook = ({ isshow_sales, border_radius, border_style, goods_margin, page_margin }: RecommendBlock) => ({
  show_sale: Number(isshow_sales) === 1,
  border_radius: Number(border_radius) || 0,
  border_style,
  goods_margin: Number(goods_margin) || 0,
  page_margin: Number(page_margin) || 0,
  margin_bottom: 2 * (Number(goods_margin) || 0),
})

/** The prices of the points mall. */
export interface PointsGoods { integralPrice?: number | string, cashPrice?: number | string, marketPrice?: number | string }

/** Goods that the office has stored may lack their state. */
export const isOnSale = ({ state }: { state?: number | string }) => !state || Number(state) === 3

/** A price in points, in money, or in both; a long one doesn't tell its money. */
export const pointsPriceOf = ({ integralPrice, cashPrice }: PointsGoods) => {
  const isLong = `${integralPrice ?? ''}${cashPrice ?? ''}`.length > 14
  return [Number(integralPrice) && `${integralPrice}${L('积分')}`, Number(cashPrice) && `￥${isLong ? '...' : Number(cashPrice).toFixed(2)}`].filter(Boolean).join('+')
}
