import type { CartStoreGroup } from '@/api/business'

/** 3 delivery, 2 pickup. */
export type DeliverMethod = 2 | 3

const allows = ({ deliveryMethod }: CartStoreGroup, method: DeliverMethod) => String(deliveryMethod ?? '').includes(String(method))

/** How a store's goods reach the buyer: as chosen, if the store still does that, and else by delivery where there is one. */
export const deliverMethodOf = (store: CartStoreGroup, chosen?: DeliverMethod): DeliverMethod =>
  allows(store, 2) && (chosen === 2 || !allows(store, 3)) ? 2 : 3

export const methodsOf = (store: CartStoreGroup) => ([3, 2] as const).filter((method) => allows(store, method))

/** What is missing to the least amount that the store delivers, or hands out, for. */
export const missingAmount = (
  { totalAmount, goodsMinDeliveryPrice, selfAmountLimit }: Pick<CartStoreGroup, 'totalAmount' | 'goodsMinDeliveryPrice' | 'selfAmountLimit'>,
  method: DeliverMethod,
) => {
  const least = Number(method === 3 ? goodsMinDeliveryPrice : selfAmountLimit)
  if (totalAmount == null || !(least > 0)) return 0
  return Math.max(0, Math.round((least - Number(totalAmount)) * 100) / 100)
}
