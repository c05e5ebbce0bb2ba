import { percentDecode } from '@/utils/base'

/** The web address that a link hands over, encoded or not; nothing for any other kind of address. */
export const webAddress = (text = ''): string | undefined =>
  [text, percentDecode(text)].find((address) => /^https?:\/\/[^/]/i.test(address))
