/** Runs a function; undefined when it throws, for instance on malformed text. */
export const attempt = <T>(read: () => T): T | undefined => {
  try {
    return read()
  } catch {
    return undefined
  }
}

export const readJson = <T = unknown>(text = ''): T | undefined => attempt(() => JSON.parse(text))
