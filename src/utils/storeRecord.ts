import type { StoreDetail } from '@/api/seller'

/** Whether the member follows the store: the mall tells it as a text. */
export const isFollowed = ({ isFollow }: Pick<StoreDetail, 'isFollow'>) => String(isFollow) === 'true'

/** How the store's goods reach the buyer: 1 and 3 stand for delivery, 2 for pickup. A single one may come as a number. */
export const deliveryCodesOf = ({ deliveryMethod }: { deliveryMethod?: string | number }) => String(deliveryMethod ?? '').split(',')

/** What the cart of a same-city store begins with: 1 delivery, or 2 where pickup is the only way. */
export const defaultMethodOf = (store: Pick<StoreDetail, 'deliveryMethod'>): 1 | 2 => {
  const codes = deliveryCodesOf(store)
  return codes.includes('2') && !codes.includes('1') && !codes.includes('3') ? 2 : 1
}
