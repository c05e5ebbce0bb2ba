import type { GoodsProduct, Money } from '@/api/goods'
import { actiState, workingPrices, type ActivityInfo } from './activity'

/** Ways to buy in a group purchase: alone, opening a team, either of these, or joining a team. */
export const PinState = { alone: 0, open: 1, either: 2, join: 3 } as const
export type PinButState = typeof PinState[keyof typeof PinState] | undefined

/** Price for opening a team: the leader's price, if there is one. */
export const openingPrice = ({ leaderIsPromotion, leaderPrice, spellPrice }: { leaderIsPromotion?: number, leaderPrice?: Money, spellPrice: Money }) =>
  leaderIsPromotion === 1 && Number(leaderPrice) ? leaderPrice! : spellPrice

interface Purchase {
  product: GoodsProduct
  activity: ActivityInfo
  pinButState: PinButState
  /** The buyer is a paid super member. */
  isSuper: boolean
}

/** Price per piece, which the server compares with its own when it checks the order. */
export const priceToSend = ({ product, activity, pinButState, isSuper }: Purchase): Money => {
  const group = actiState(activity) ? activity.pinInfo : undefined
  if (group && pinButState === PinState.alone) return product.productPrice
  if (group && pinButState === PinState.open) return openingPrice(group)
  return isSuper && Number(product.superPrice) ? product.superPrice! : workingPrices(product, activity).changePrice
}
