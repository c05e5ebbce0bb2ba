/** Writes a failure to the console. The viewer gets no message. */
export const logError = (context: string, error: unknown) =>
  console.warn('[app live]', context, error instanceof Error ? error.message : error)
