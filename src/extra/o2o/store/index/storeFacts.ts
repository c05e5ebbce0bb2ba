import { DeliverMethod } from '@/api/business'
import type { StoreDetail } from '@/api/seller'
import { L } from '@/utils/base'
import { deliveryCodesOf } from '@/utils/storeRecord'

const isSet = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Labels for the store's delivery methods. Shipping by a carrier gets no label. */
export const wayTags = (store: StoreDetail) => deliveryCodesOf(store)
  .flatMap((code) => code === DeliverMethod.SameCity ? L('同城配送') : code === DeliverMethod.Pickup ? L('到店') : [])

/** Minimum amounts for delivery and pickup, and the delivery fee. */
export const termsOf = (store: StoreDetail) => {
  const codes = deliveryCodesOf(store)
  const { goodsMinDeliveryPrice, basicDeliveryFee, selfAmountLimit } = store
  return [
    codes.includes(DeliverMethod.SameCity) && isSet(goodsMinDeliveryPrice) && `${L('起送￥')}${goodsMinDeliveryPrice}`,
    codes.includes(DeliverMethod.SameCity) && isSet(basicDeliveryFee) && `${L('配送约￥')}${basicDeliveryFee}`,
    codes.includes(DeliverMethod.Pickup) && isSet(selfAmountLimit) && `${L('起提￥')}${selfAmountLimit}`,
  ].filter((text) => text !== false)
}

/** Distance of a store, given in metres, as text: 1.50km, 800.00m. */
export const farText = (distance: number) =>
  distance > 1000 ? `${(distance / 1000).toFixed(2)}km` : distance ? `${distance.toFixed(2)}m` : '0m'
