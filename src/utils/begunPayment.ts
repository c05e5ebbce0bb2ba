import { serverTime, storage } from '@/shell'

const hour = 3_600_000

/**
 * The phone may end the app while he pays elsewhere, and the mall may hear of the money later. For an hour the same number goes on:
 * a new one could be paid, too. `current` is what is to be paid now.
 */
export const begunPayment = <Payment extends object>(
  key: 'giftBagOrder' | 'superOrder' | 'rechargeOrder' | 'balanceOrder',
  current: () => Payment | undefined = () => undefined,
) => ({
  get(): Payment | undefined {
    const begun = storage.get<Payment & { since: number }>(key)
    return begun && serverTime() - begun.since < hour ? begun : undefined
  },
  keep() {
    const payment = current()
    if (payment) storage.set(key, { ...payment, since: serverTime() })
  },
  forget: () => storage.remove(key),
})
export type BegunPayment = ReturnType<typeof begunPayment>
