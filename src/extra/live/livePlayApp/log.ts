/** Writes failures to the console; the viewer sees nothing of them. */
export const logError = (context: string, error: unknown) =>
  console.warn('[app live]', context, error instanceof Error ? error.message : error)
