import type { StoreDetail } from '@/api/seller'

/** Whether the member follows the store, which the server sends as a text. */
export const isFollowed = ({ isFollow }: Pick<StoreDetail, 'isFollow'>) => String(isFollow) === 'true'

/** The store's delivery methods: 1 and 3 mean delivery, 2 pickup. A single one may come as a number. */
export const deliveryCodesOf = ({ deliveryMethod }: { deliveryMethod?: string | number }) => String(deliveryMethod ?? '').split(',')

/** The preselected method in a same-city store's cart: 1 delivery, or 2 if only pickup is possible. */
export const defaultMethodOf = (store: Pick<StoreDetail, 'deliveryMethod'>): 1 | 2 => {
  const codes = deliveryCodesOf(store)
  return codes.includes('2') && !codes.includes('1') && !codes.includes('3') ? 2 : 1
}
