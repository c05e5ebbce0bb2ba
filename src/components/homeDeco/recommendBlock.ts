import { GoodsState, type GoodsRow } from '@/api/goods'
import { L } from '@/utils/base'
import type { DecoBlock } from '@/utils/decoPage'

export interface RecommendBlock extends DecoBlock {
  data?: { info?: GoodsRow[] }
  show_style?: 'small' | 'list' | 'big'
  /** 1: the server selects the goods, page by page. Only for blocks with small cards. */
  recommend_type?: number | string
  isshow_sales?: number | string
  /** Number of the cart icon, from 1 to 4. Any other value hides the icon. */
  cart_icon_type?: number | string
  border_radius?: number | string
  border_style?: string
  goods_margin?: number | string
  page_margin?: number | string
}

/** Props for small goods cards, from the settings of the block. */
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

/** Goods that are stored in a block may have no state: they count as on sale. */
export const isOnSale = ({ state }: { state?: GoodsState }) => !state || state === GoodsState.OnSale

/** A price in points, in money, or in both. If it is too long, "..." replaces the amount of money. */
export const pointsPriceOf = ({ integralPrice, cashPrice }: PointsGoods) => {
  const isLong = `${integralPrice ?? ''}${cashPrice ?? ''}`.length > 14
  return [Number(integralPrice) && `${integralPrice}${L('积分')}`, Number(cashPrice) && `￥${isLong ? '...' : Number(cashPrice).toFixed(2)}`].filter(Boolean).join('+')
}
