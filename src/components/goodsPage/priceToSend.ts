import type { GoodsProduct, Money } from '@/api/goods'
import { actiState, workingPrices, type ActivityInfo } from './activity'

/** How the buyer takes part in group buying: alone, opens a team, chooses between these two, or joins a team. */
export type PinButState = 'alone' | 'open' | 'either' | 'join' | undefined

/** Price for opening a team: the leader's price, if there is one. */
export const openingPrice = ({ leaderIsPromotion, leaderPrice, spellPrice }: { leaderIsPromotion?: number, leaderPrice?: Money, spellPrice: Money }) =>
  leaderIsPromotion === 1 && Number(leaderPrice) ? leaderPrice! : spellPrice

/** Data that decides the price of a purchase. */
export interface PricedPurchase {
  product: GoodsProduct
  activity: ActivityInfo
  pinButState: PinButState
  /** Whether the buyer has a paid membership. */
  isSuper: boolean
}

/** Price per piece as the page shows it, which the server compares with its own when it checks the order. During an activity, the special price for super members doesn't apply. */
export const priceToSend = ({ product, activity, pinButState, isSuper }: PricedPurchase): Money => {
  const group = actiState(activity) ? activity.pinInfo : undefined
  if (group && pinButState === 'alone') return product.productPrice
  if (group && pinButState === 'open') return openingPrice(group)
  return !actiState(activity) && isSuper && Number(product.superPrice) ? product.superPrice! : workingPrices(product, activity).changePrice
}
