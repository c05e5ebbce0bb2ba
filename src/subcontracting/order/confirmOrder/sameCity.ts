import type { StoreDetail } from '@/api/seller'
import { deliveryCodesOf } from '@/utils/storeRecord'
import type { SameCityMethod } from './order'

type Method = Exclude<SameCityMethod, 0>

/** Methods that a same-city store offers, in its own order: 2 pickup, 3 delivery. */
export const methodsOf = (store: StoreDetail): Method[] =>
  deliveryCodesOf(store).map(Number).filter((method): method is Method => method === 2 || method === 3)

/** Method that is preselected for an order. Virtual goods are always used in the store. */
export const firstMethod = (store: StoreDetail, isVG: number, mType?: string): Method => {
  const methods = methodsOf(store)
  const wantsDelivery = mType === undefined || mType === '1'
  if (isVG === 2) return 2
  if (!methods.includes(3)) return methods.includes(2) ? 2 : 3
  return wantsDelivery || !methods.includes(2) ? 3 : 2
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
/** Texts for goods that the buyer picks up in the store, or for virtual goods that are used there (`isVG` 2). */
export const pickupTexts = (isVG: number) => isVG === 2 ? visited : fetched
