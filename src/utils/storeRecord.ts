import { DeliverMethod } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'
import type { StoreDetail } from '@/api/seller'

/** Whether the member follows the store, which the server sends as a text. */
export const isFollowed = ({ isFollow }: Pick<StoreDetail, 'isFollow'>) => String(isFollow) === 'true'

/** The store's delivery methods. A single one may come as a number. */
export const deliveryCodesOf = ({ deliveryMethod }: { deliveryMethod?: string | number }) =>
  String(deliveryMethod ?? '').split(',').map(Number) as DeliverMethod[]

export const isPickupOnly = (store: Pick<StoreDetail, 'deliveryMethod'>) => {
  const codes = deliveryCodesOf(store)
  return codes.includes(DeliverMethod.Pickup) && !codes.some((code) => isAmong(code, DeliverMethod.Express, DeliverMethod.SameCity))
}
