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
 * Stores a payment for an hour, or until its result is known: the phone may end the app during the payment, and the server may receive the
 * money later. Until then the same payment number is used again, because a new number could be paid as well.
 *
 * `key` identifies the payment: a payment number, or a name such as "giftBag". `current` returns the payment to store.
 */
export const begunPayment = <Payment extends object>(key: string, current: () => Payment | undefined = () => undefined) => {
  // Finds a payment by its key or by its payment number, which the server may send as text.
  const isIt = (payment: object) => Object.values(payment).some((value) => String(value) === String(key))
  /** Replaces the stored payment. */
  const put = (payment?: Begun) => {
    try {
      storage.set('begunPayments', [...begunPayments().filter((other) => !isIt(other)), ...payment ? [payment] : []])
    } catch {
      // Payments also work while the phone's storage is full.
    }
  }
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
