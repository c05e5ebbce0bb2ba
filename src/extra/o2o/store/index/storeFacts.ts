import type { StoreDetail } from '@/api/seller'
import { L } from '@/utils/base'
import { deliveryCodesOf } from '@/utils/storeRecord'

const isSet = (value: unknown) => value !== undefined && value !== null && value !== ''

/** How the store's goods reach the buyer. */
export const wayTags = (store: StoreDetail) => deliveryCodesOf(store).flatMap((code) => ({ 3: L('同城配送'), 2: L('到店') }[code] ?? []))

/** Minimum amounts for delivery and pickup, and the delivery fee. */
export const termsOf = (store: StoreDetail) => {
  const codes = deliveryCodesOf(store)
  const { goodsMinDeliveryPrice, basicDeliveryFee, selfAmountLimit } = store
  return [
    codes.includes('3') && isSet(goodsMinDeliveryPrice) && `${L('起送￥')}${goodsMinDeliveryPrice}`,
    codes.includes('3') && isSet(basicDeliveryFee) && `${L('配送约￥')}${basicDeliveryFee}`,
    codes.includes('2') && isSet(selfAmountLimit) && `${L('起提￥')}${selfAmountLimit}`,
  ].filter((text) => text !== false)
}

/** How far the store is, from metres: 1.50km, 800.00m. */
export const farText = (distance: number) =>
  distance > 1000 ? `${(distance / 1000).toFixed(2)}km` : distance ? `${distance.toFixed(2)}m` : '0m'
