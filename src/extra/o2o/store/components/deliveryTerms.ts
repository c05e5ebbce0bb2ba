import { DeliverMethod, type CartStoreGroup } from '@/api/business'
import type { StoreDetail } from '@/api/seller'
import { L } from '@/utils/base'
import { deliveryCodesOf } from '@/utils/storeRecord'

/** An amount as short as it can be: 5, 5.5 or 5.25. */
export const formatDeliveryAmount = (amount: unknown) => String(Number(Number(amount).toFixed(2)) || 0)

type Fees = Pick<CartStoreGroup, 'o2oEstimatedDeliveryFee' | 'o2oFreeDeliveryRemainAmount' | 'o2oFreeDeliveryThreshold'>

/** Whether the cart holds all figures about the delivery fee. */
export const hasFees = ({ o2oEstimatedDeliveryFee, o2oFreeDeliveryRemainAmount, o2oFreeDeliveryThreshold }: Fees) =>
  [o2oEstimatedDeliveryFee, o2oFreeDeliveryRemainAmount, o2oFreeDeliveryThreshold].every((value) => value != null)

/** Text with the amount still needed for free delivery, or with the minimum that the buyer has reached. Empty for a store without such a minimum. */
export const freeDeliveryTip = ({ o2oFreeDeliveryRemainAmount: missing, o2oFreeDeliveryThreshold: least }: Fees) => {
  if (Number(missing) > 0) return `${L('还差')}${formatDeliveryAmount(missing)}${L('元免配送费')}`
  return Number(least) > 0 ? `${L('已满')}${formatDeliveryAmount(least)}${L('元,免配送费')}` : ''
}

/** Whether a store takes orders. A closed store may take them for later. */
export const takesOrders = ({ close, deliveryTime }: Pick<StoreDetail, 'close' | 'deliveryTime'>) =>
  !close || Boolean(deliveryTime)

/** Whether the buyer can choose between delivery and pickup. */
export const hasBothWays = (store: Pick<StoreDetail, 'deliveryMethod'>) => {
  const codes = deliveryCodesOf(store)
  return codes.includes(DeliverMethod.Pickup) && (codes.includes(DeliverMethod.Express) || codes.includes(DeliverMethod.SameCity))
}
