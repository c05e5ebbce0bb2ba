/** What fails, on a broken text for instance, gives nothing. */
export const attempt = <T>(read: () => T): T | undefined => {
  try {
    return read()
  } catch {
    return undefined
  }
}

export const readJson = <T = unknown>(text = ''): T | undefined => attempt(() => JSON.parse(text))
