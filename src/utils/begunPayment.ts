import { storage } from '@/shell'

const hour = 3_600_000

/** The span is the phone's own: after a restart nobody knows the mall's clock yet. */
const begunPayments = () => (storage.get<{ since: number }[]>('begunPayments') ?? []).filter(({ since }) => Math.abs(Date.now() - since) < hour)

const store = (payments: object[]) => {
  try {
    storage.set('begunPayments', payments)
  } catch {
    // A full storage holds up no payment.
  }
}

/**
 * A payment whose end nobody knows: the phone may end the app while he pays elsewhere, and the mall may hear of the money later. For
 * an hour the same number goes on: a new one could be paid, too. `key` is the number, or what it is for where each cashier would get
 * a new one. `current` is what is to be paid now, and is found by any number in it.
 */
export const begunPayment = <Payment extends object>(key: string, current: () => Payment | undefined = () => undefined) => {
  // The mall may write a number as a text, or not.
  const isIt = (payment: object) => Object.values(payment).some((value) => String(value) === String(key))
  const forget = () => store(begunPayments().filter((payment) => !isIt(payment)))
  return {
    get: () => begunPayments().find(isIt) as Payment | undefined,
    keep() {
      const payment = current()
      if (!payment) return
      forget()
      store([...begunPayments(), { ...payment, key, since: Date.now() }])
    },
    forget,
  }
}
export type BegunPayment = ReturnType<typeof begunPayment>
