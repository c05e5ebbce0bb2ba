import type { OrderCheckBody } from '@/api/business'
import type { GoodsDetail, GoodsProduct, Id } from '@/api/goods'
import type { ConfirmQuery } from '@/composables/useOrderCheck'
import { actiState, type ActivityInfo } from './activity'
import { PinState, priceToSend, type PinButState } from './priceToSend'

/** All data that decides what is ordered. */
export interface Purchase {
  goods: Pick<GoodsDetail, 'goodsId' | 'isVirtualGoods' | 'storeInf' | 'verifyInfo'>
  isSameCity: boolean
  product: GoodsProduct
  productId: Id
  activity: ActivityInfo
  number: number
  pinButState: PinButState
  /** The team to join; 0 is none. */
  spellTeamId: Id
  /** 0 when the goods weren't opened from a live room. */
  liveId: number
  isSuper: boolean
}

/** Additional fields for a purchase from a live room. */
export const liveFields = ({ liveId, isSameCity, goods }: Pick<Purchase, 'liveId' | 'isSameCity' | 'goods'>) => liveId > 0 ? {
  liveId,
  cartScene: isSameCity ? 'o2o' as const : 'normal' as const,
  ...isSameCity && { storeId: goods.storeInf?.storeId },
} : {}

/** When the spec popup offers to buy alone or to open a team, the tapped button decides. */
export const decided = (purchase: Purchase, isAlone: boolean): Purchase => {
  const way = purchase.pinButState === PinState.either ? PinState.open : purchase.pinButState
  return { ...purchase, pinButState: isAlone ? PinState.alone : way }
}

export const buyNowBody = (purchase: Purchase): OrderCheckBody => {
  const { product: { promotionId, promotionType }, productId, activity, number, pinButState, spellTeamId } = purchase
  const isWithoutTeam = activity.pinInfo && pinButState === PinState.alone
  return {
    isCart: false,
    productId,
    number,
    source: 1,
    productPrice: priceToSend(purchase),
    ...liveFields(purchase),
    ...promotionId && promotionType && actiState(activity) && !isWithoutTeam && { promotionId, promotionType },
    ...activity.pinInfo && pinButState === PinState.join && { spellTeamId },
    ...isWithoutTeam && { isAloneBuy: true },
  }
}

/** Fields about the team. Before a group purchase has begun there are no teams. */
const teamFields = ({ activity, pinButState, spellTeamId }: Purchase) => {
  if (!activity.pinInfo || !actiState(activity) || pinButState === undefined) return {}
  return { isAloneBuy: pinButState === PinState.alone, ...pinButState === PinState.join && { spellTeamId } }
}

export const confirmQuery = (purchase: Purchase): ConfirmQuery => {
  const { goods: { goodsId, isVirtualGoods, storeInf, verifyInfo }, productId, number, isSameCity, liveId } = purchase
  const isVisit = isSameCity && isVirtualGoods === 2 && verifyInfo?.isNeedVerify === 1
  return {
    orderType: 1,
    goodsId,
    productId,
    numbers: number,
    ifcart: 2,
    isVG: isVirtualGoods,
    mType: isVisit ? 2 : 1,
    ...teamFields(purchase),
    ...isSameCity && { storeId: storeInf?.storeId },
    liveId,
  }
}
