import { percentDecode } from '@/utils/base'

/** The http(s) URL that a link contains, encoded or not; undefined for any other kind of address. */
export const webAddress = (text = ''): string | undefined =>
  [text, percentDecode(text)].find((address) => /^https?:\/\/[^/]/i.test(address))
