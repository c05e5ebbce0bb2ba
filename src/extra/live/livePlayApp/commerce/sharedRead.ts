/** One read for all: whoever asks while it runs waits for one more, which then serves them all. */
export const sharedRead = (read: () => Promise<void>) => {
  let running: Promise<void> | undefined
  let isOutdated = false

  const run = async () => {
    let failure: { error: unknown } | undefined
    do {
      isOutdated = false
      failure = await read().then(() => undefined, (error: unknown) => ({ error }))
    } while (isOutdated)
    running = undefined
    if (failure) throw failure.error
  }
  return () => {
    isOutdated = true
    return running ??= run()
  }
}
