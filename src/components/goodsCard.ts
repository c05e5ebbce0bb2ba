import { isAmong } from '@/api/codes/code'
import { PromotionType, type GoodsRow } from '@/api/goods'

type Prices = Pick<GoodsRow, 'goodsPrice' | 'productPrice' | 'marketPrice'>

const isPrice = (price: unknown) => price !== undefined && price !== null && price !== '' && Number(price) >= 0
const ownPriceOf = ({ goodsPrice, productPrice }: Prices) => [goodsPrice, productPrice].find(isPrice)

/** Price on a goods card. */
export const salePriceOf = (goods: Prices) => ownPriceOf(goods) ?? goods.marketPrice

/** Whether an activity such as a seckill sets the price. The special price for super members then doesn't apply. */
export const hasActivityPrice = ({ activityList = [] }: Pick<GoodsRow, 'activityList'>) => {
  const { GroupBuying, Presale, Seckill, LadderGroup } = PromotionType
  return activityList.some(({ promotionType }) => isAmong(promotionType, GroupBuying, Presale, Seckill, LadderGroup))
}

/** Market price with two decimals, shown as the old price. Undefined if the current price isn't lower. */
export const oldPriceOf = (goods: Prices) => {
  const sale = ownPriceOf(goods)
  const market = Number(goods.marketPrice)
  return sale !== undefined && market > 0 && market > Number(sale) ? market.toFixed(2) : undefined
}

/** Number of pieces sold. `saleNum` counts only if `actualSales` is missing, not if it is 0. */
export const soldOf = ({ actualSales, saleNum }: Pick<GoodsRow, 'actualSales' | 'saleNum'>) => actualSales ?? saleNum
