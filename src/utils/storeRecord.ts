import type { StoreDetail } from '@/api/seller'

/** Whether the member follows the store: the mall tells it as a text. */
export const isFollowed = ({ isFollow }: Pick<StoreDetail, 'isFollow'>) => String(isFollow) === 'true'

/** What the cart of a same-city store begins with: 1 delivery, or 2 where pickup is the only way. */
export const defaultMethodOf = ({ deliveryMethod }: Pick<StoreDetail, 'deliveryMethod'>): 1 | 2 => {
  const codes = (deliveryMethod ?? '').split(',')
  return codes.includes('2') && !codes.includes('1') && !codes.includes('3') ? 2 : 1
}
