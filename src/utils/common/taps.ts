const tapPause = 1500

/** Makes a button's action run once in 1.5 seconds, however often it is tapped. */
export const frequentyleClick = <Args extends unknown[]>(action: (...args: Args) => unknown) => {
  let isOff = false
  return (...args: Args) => {
    if (isOff) return
    isOff = true
    setTimeout(() => void (isOff = false), tapPause)
    action(...args)
  }
}

/**
 * Ignores further calls of an action until it calls `release`, its first argument, or throws.
 * An action that never calls `release` runs only once. This is useful for submitting an order, which mustn't be sent twice.
 */
export const preventMutiClick = <Args extends unknown[]>(action: (release: () => void, ...args: Args) => unknown) => {
  if (typeof action !== 'function') throw new Error('targetFn is not a function')
  let running: (() => void) | undefined
  return async (...args: Args) => {
    if (running) return
    const release = () => void (running = running === release ? undefined : running)
    running = release
    try {
      await action(release, ...args)
    } catch (error) {
      release()
      throw error
    }
  }
}

/** Debounces a function: after several calls it runs once, `wait` ms after the last one and with its arguments. */
export const deBounce = <Args extends unknown[]>(action: (...args: Args) => unknown, wait = 500) => {
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args: Args) => {
    clearTimeout(timer)
    timer = setTimeout(() => action(...args), wait)
  }
}

export const pause = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms))
