import { TransportError } from '@/shell'

/** For who finds out by himself what became of a lost call: `await call.catch(ifLost)` is undefined then. */
export const ifLost = (error: unknown): undefined => {
  if (!(error instanceof TransportError)) throw error
}
