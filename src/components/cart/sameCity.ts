import type { CartStoreGroup } from '@/api/business'

/** The way in which goods of a same-city store reach the buyer. 2: pickup, 3: delivery. */
export type DeliverMethod = 2 | 3

const allows = ({ deliveryMethod }: CartStoreGroup, method: DeliverMethod) => String(deliveryMethod ?? '').includes(String(method))

/** Delivery method of a store: the chosen one if the store still offers it, else delivery, else pickup. */
export const deliverMethodOf = (store: CartStoreGroup, chosen?: DeliverMethod): DeliverMethod =>
  allows(store, 2) && (chosen === 2 || !allows(store, 3)) ? 2 : 3

export const methodsOf = (store: CartStoreGroup) => ([3, 2] as const).filter((method) => allows(store, method))

/** Amount that is still missing to reach the store's minimum order value for delivery or pickup. */
export const missingAmount = (
  { totalAmount, goodsMinDeliveryPrice, selfAmountLimit }: Pick<CartStoreGroup, 'totalAmount' | 'goodsMinDeliveryPrice' | 'selfAmountLimit'>,
  method: DeliverMethod,
) => {
  const least = Number(method === 3 ? goodsMinDeliveryPrice : selfAmountLimit)
  if (totalAmount == null || !(least > 0)) return 0
  return Math.max(0, Math.round((least - Number(totalAmount)) * 100) / 100)
}
