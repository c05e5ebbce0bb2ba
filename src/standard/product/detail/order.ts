import { OrderType, type OrderCheckBody } from '@/api/business'
import { GoodsKind, type GoodsDetail, type Id } from '@/api/goods'
import { actiState } from '@/components/goodsPage/activity'
import { priceToSend, type PricedPurchase } from '@/components/goodsPage/priceToSend'
import type { ConfirmQuery } from '@/composables/useOrderCheck'

/** All data that decides what is ordered. */
export interface Purchase extends PricedPurchase {
  goods: Pick<GoodsDetail, 'goodsId' | 'isVirtualGoods' | 'storeInf' | 'verifyInfo'>
  isSameCity: boolean
  productId: Id
  number: number
  /** The group-buying team to join; 0 for none. */
  spellTeamId: Id
  /** The live room that the goods were opened from; 0 for none. */
  liveId: number
}

/** Additional fields for a purchase from a live room. */
export const liveFields = ({ liveId, isSameCity, goods }: Pick<Purchase, 'liveId' | 'isSameCity' | 'goods'>) => liveId > 0 ? {
  liveId,
  cartScene: isSameCity ? 'o2o' as const : 'normal' as const,
  ...isSameCity && { storeId: goods.storeInf?.storeId },
} : {}

/** Replaces the state `either` after the buyer has tapped one of the two buttons: buy alone or open a team. */
export const decided = (purchase: Purchase, isAlone: boolean): Purchase => {
  const way = purchase.pinButState === 'either' ? 'open' : purchase.pinButState
  return { ...purchase, pinButState: isAlone ? 'alone' : way }
}

export const buyNowBody = (purchase: Purchase): OrderCheckBody => {
  const { product: { promotionId, promotionType }, productId, activity, number, pinButState, spellTeamId } = purchase
  const isWithoutTeam = activity.pinInfo && pinButState === 'alone'
  return {
    isCart: false,
    productId,
    number,
    source: 1,
    productPrice: priceToSend(purchase),
    ...liveFields(purchase),
    ...promotionId && promotionType && actiState(activity) && !isWithoutTeam && { promotionId, promotionType },
    ...activity.pinInfo && pinButState === 'join' && { spellTeamId },
    ...isWithoutTeam && { isAloneBuy: true },
  }
}

/** Fields about the group-buying team. Before group buying has begun, there are no teams. */
const teamFields = ({ activity, pinButState, spellTeamId }: Purchase) => {
  if (!activity.pinInfo || !actiState(activity) || pinButState === undefined) return {}
  return { isAloneBuy: pinButState === 'alone', ...pinButState === 'join' && { spellTeamId } }
}

export const confirmQuery = (purchase: Purchase): ConfirmQuery => {
  const { goods: { goodsId, isVirtualGoods, storeInf, verifyInfo }, productId, number, isSameCity, liveId } = purchase
  const isVisit = isSameCity && isVirtualGoods === GoodsKind.Virtual && verifyInfo?.isNeedVerify === 1
  return {
    orderType: OrderType.Ordinary,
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
