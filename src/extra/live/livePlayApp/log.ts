/** The viewer sees nothing of these. */
export const logError = (context: string, error: unknown) =>
  console.warn('[app live]', context, error instanceof Error ? error.message : error)
