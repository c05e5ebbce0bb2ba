import { TransportError } from '@/shell'

/** Ignores a lost connection: `await call.catch(ifLost)` is undefined then. For requests whose result isn't needed or is checked afterwards. */
export const ifLost = (error: unknown): undefined => {
  if (!(error instanceof TransportError)) throw error
}
