import { storage } from '@/shell'

const hour = 3_600_000

interface Begun {
  /** Start of the payment by the phone's clock: after a restart, the server's time is still unknown. */
  since: number
  /** The provider has reported a failure. The money may still arrive, but one question to the server is enough. */
  hasFailed?: boolean
}

const begunPayments = () => (storage.get<Begun[]>('begunPayments') ?? []).filter(({ since }) => Math.abs(Date.now() - since) < hour)

/**
 * Stores a payment for an hour, or until its result is known: the phone may end the app during the payment, and the server may receive the
 * money later. Meanwhile the same payment number is used again, because a new number could be paid as well.
 *
 * `key` is the payment number, or a name if each visit to the cashier would create a new number. `current` returns the payment to store.
 * Each number in the payment finds it, too.
 */
export const begunPayment = <Payment extends object>(key: string, current: () => Payment | undefined = () => undefined) => {
  // The server may send the same number as text or as a number.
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
