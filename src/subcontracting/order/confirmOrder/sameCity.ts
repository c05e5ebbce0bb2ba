import { DeliverMethod } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import type { StoreDetail } from '@/api/seller'
import { deliveryCodesOf } from '@/utils/storeRecord'
import type { SameCityMethod } from './order'

/** Which of the methods delivery and pickup a same-city store offers. The sequence is set by the store. */
export const methodsOf = (store: StoreDetail): SameCityMethod[] =>
  deliveryCodesOf(store).filter((method): method is SameCityMethod => method === DeliverMethod.Pickup || method === DeliverMethod.SameCity)

/** Method that is preselected for an order. Virtual goods are always used in the store. */
export const firstMethod = (store: StoreDetail, isVG: GoodsKind, mType?: string): SameCityMethod => {
  const [first, other] = methodsOf(store)
  const wantsDelivery = mType === undefined || mType === '1'
  if (isVG === GoodsKind.Virtual) return DeliverMethod.Pickup
  if (first && !other) return first
  return wantsDelivery || !first ? DeliverMethod.SameCity : DeliverMethod.Pickup
}

const fetched = {
  mobile: '提货手机号',
  mobileNote: '已选择上门自提，下单成功后凭提货码取货',
  time: '自提时间',
  choose: '请选择自提时间',
  noTime: '不在可自提时间段内',
  anyTime: '营业时间内自提',
  anyTimeNote: '注：当前店铺无需买家选择自提时间，您可在店铺营业时间上门自提',
}
const visited: typeof fetched = {
  mobile: '核销手机号',
  mobileNote: '商品为虚拟商品，下单成功后凭核销码核销',
  time: '到店时间',
  choose: '请选择到店时间',
  noTime: '不在可到店时间段内',
  anyTime: '营业时间内到店',
  anyTimeNote: '注：当前店铺无需买家选择到店时间，您可在店铺营业时间到店',
}
/** Texts for goods that the buyer picks up in the store, or for virtual goods that are used there. */
export const pickupTexts = (isVG: GoodsKind) => isVG === GoodsKind.Virtual ? visited : fetched
