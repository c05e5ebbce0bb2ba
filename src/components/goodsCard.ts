import type { GoodsRow } from '@/api/goods'

type Prices = Pick<GoodsRow, 'goodsPrice' | 'productPrice' | 'marketPrice'>

const isPrice = (price: unknown) => price !== undefined && price !== null && price !== '' && Number(price) >= 0
const ownPriceOf = ({ goodsPrice, productPrice }: Prices) => [goodsPrice, productPrice].find(isPrice)

/** The price that a card shows. */
export const salePriceOf = (goods: Prices) => ownPriceOf(goods) ?? goods.marketPrice

/** The market price with two decimals, when the goods is cheaper now. */
export const oldPriceOf = (goods: Prices) => {
  const sale = ownPriceOf(goods)
  const market = Number(goods.marketPrice)
  return sale !== undefined && market > 0 && market > Number(sale) ? market.toFixed(2) : undefined
}

/** Pieces sold. An `actualSales` of 0 counts, too. */
export const soldOf = ({ actualSales, saleNum }: Pick<GoodsRow, 'actualSales' | 'saleNum'>) => actualSales ?? saleNum
