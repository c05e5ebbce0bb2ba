import type { GoodsProduct, Money } from '@/api/goods'
import { actiState, workingPrices, type ActivityInfo } from './activity'

/** How a group buying is joined. */
export const PinState = { alone: 0, open: 1, either: 2, join: 3 } as const
export type PinButState = typeof PinState[keyof typeof PinState] | undefined

/** What a team's first member pays: less, where leaders have a price of their own. */
export const openingPrice = ({ leaderIsPromotion, leaderPrice, spellPrice }: { leaderIsPromotion?: number, leaderPrice?: Money, spellPrice: Money }) =>
  leaderIsPromotion === 1 && Number(leaderPrice) ? leaderPrice! : spellPrice

interface Purchase {
  product: GoodsProduct
  activity: ActivityInfo
  pinButState: PinButState
  /** The buyer is a paid super member. */
  isSuper: boolean
}

/** The price of a piece that the order check compares with the mall's own. */
export const priceToSend = ({ product, activity, pinButState, isSuper }: Purchase): Money => {
  const group = actiState(activity) ? activity.pinInfo : undefined
  if (group && pinButState === PinState.alone) return product.productPrice
  if (group && pinButState === PinState.open) return openingPrice(group)
  return isSuper && Number(product.superPrice) ? product.superPrice! : workingPrices(product, activity).changePrice
}
