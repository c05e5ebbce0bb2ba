import { TransportError } from '@/shell'

/** For calls that nobody waits for, and for who finds out by himself what became of a lost one: `await call.catch(ifLost)` is undefined then. */
export const ifLost = (error: unknown): undefined => {
  if (!(error instanceof TransportError)) throw error
}
