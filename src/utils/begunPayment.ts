import { storage } from '@/shell'

const hour = 3_600_000

interface Begun {
  /** Start of the payment by the phone's clock: after a restart, the server's time is still unknown. */
  since: number
  /** The provider has reported a failure. The next attempt asks the server only once whether the money has arrived. */
  hasFailed?: boolean
}

const begunPayments = () => (storage.get<Begun[]>('begunPayments') ?? []).filter(({ since }) => Math.abs(Date.now() - since) < hour)

/**
 * Stores a payment until its result is known, but at most for an hour: the phone may close the app during the payment, and the server may
 * receive the money later. As long as a payment is stored, the app uses its pay number again. With a new pay number, the buyer could pay twice.
 *
 * `key` identifies the payment: a pay number, or a name such as "giftBag". `current` returns the payment to store.
 */
export const begunPayment = <Payment extends object>(key: string, current: () => Payment | undefined = () => undefined) => {
  // Finds a payment by its key or by its pay number, which the server may send as text.
  const isIt = (payment: object) => Object.values(payment).some((value) => String(value) === String(key))
  /** Replaces the stored payment. Without an argument, deletes it. */
  const put = (payment?: Begun) =>
    storage.set('begunPayments', [...begunPayments().filter((other) => !isIt(other)), ...payment ? [payment] : []])
  return {
    get: () => begunPayments().find(isIt) as Payment & Begun | undefined,
    put,
    keep() {
      const payment = current()
      if (payment) put({ ...payment, key, since: Date.now(), hasFailed: false } as Begun)
    },
    forget: () => put(),
  }
}
export type BegunPayment = ReturnType<typeof begunPayment>
