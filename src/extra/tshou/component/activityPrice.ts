import type { GoodsProduct } from '@/api/goods'
import { actiState, workingPrices, type ActivityInfo } from '@/components/goodsPage/activity'

/** Price of the running activity. Group buying has none here: promoters' goods are bought without a team. */
export const activityPrice = ({ activity = {}, ...product }: Pick<GoodsProduct, 'productPrice' | 'superPrice'> & { activity?: ActivityInfo }) => {
  if (!actiState(activity)) return undefined
  return activity.pinInfo ? product.productPrice : workingPrices(product, activity).showPrice
}
