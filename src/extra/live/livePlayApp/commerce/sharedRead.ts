/** One read for all: whoever asks while it runs waits for one more, which then serves them all. */
export const sharedRead = <Result>(read: () => Promise<Result>) => {
  let running: Promise<Result> | undefined
  let isOutdated = false

  const run = async (): Promise<Result> => {
    isOutdated = false
    const result = await read()
    return isOutdated ? run() : result
  }
  return () => {
    isOutdated = true
    return running ??= run().finally(() => void (running = undefined))
  }
}
