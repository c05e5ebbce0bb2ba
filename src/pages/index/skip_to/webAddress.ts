/** The web address that a link hands over, encoded or not; nothing for any other kind of address. */
export const webAddress = (text = ''): string | undefined => {
  const isWeb = (address: string) => /^https?:\/\/[^/]/i.test(address)
  if (isWeb(text)) return text
  try {
    const decoded = decodeURIComponent(text)
    return isWeb(decoded) ? decoded : undefined
  } catch {
    return undefined
  }
}
