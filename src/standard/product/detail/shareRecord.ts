import { ShopType, type GoodsDetail, type GoodsProduct, type Id, type Money } from '@/api/goods'
import config from '@/config'

interface Shared {
  goods: GoodsDetail
  product: GoodsProduct
  productId: Id
  /** Price that applies now, such as the price of an activity. */
  showPrice: Money
  isSameCity: boolean
  liveId: number
  u: string
}

/** Data for the share sheet: the goods with their current price, and the link to them. */
export const shareRecord = ({ goods, product, productId, showPrice, isSameCity, liveId, u }: Shared) => {
  const { productPrice, marketPrice } = product
  const isUsual = Number(showPrice) === Number(productPrice)
  const query = Object.entries({ productId, goodsId: goods.goodsId, shopType: isSameCity && ShopType.SameCity, liveId, u })
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&')
  const miniProgramPath = `standard/product/detail?${query}`
  return {
    ...goods,
    defaultProduct: { ...product, ...isUsual ? { productPrice, marketPrice } : { productPrice: showPrice, marketPrice: productPrice } },
    miniProgramPath,
    miniProgramWebUrl: config.apiUrl + miniProgramPath,
  }
}
