/** Shares one read among all callers. A call during a read causes another read after it, and all callers get the latest result. */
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
