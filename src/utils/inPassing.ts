import { TransportError } from '@/shell'

/** For what the app counts or reports by itself, such as a visit: nobody waits for it, and it may get lost. */
export const inPassing = async <Answer>(call: Promise<Answer>): Promise<Answer | undefined> => {
  try {
    return await call
  } catch (error) {
    if (!(error instanceof TransportError)) throw error
    return undefined
  }
}
