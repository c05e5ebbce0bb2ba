import { serverTime, storage } from '@/shell'

const hour = 3_600_000

/** The phone may end the app while he pays elsewhere. For an hour the same number goes on: a new one could be paid, too. */
export const begunPayment = <Payment extends object>(key: 'giftBagOrder' | 'rechargeOrder' | 'balanceOrder') => ({
  get(): Payment | undefined {
    const begun = storage.get<Payment & { since: number }>(key)
    return begun && serverTime() - begun.since < hour ? begun : undefined
  },
  keep: (payment: Payment) => storage.set(key, { since: serverTime(), ...payment }),
  forget: () => storage.remove(key),
})

/** The balance of a deposit order. */
export const begunBalance = begunPayment<{ orderSn: string, paySn: string }>('balanceOrder')
