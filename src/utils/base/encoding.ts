/** The UTF-8 bytes of a text, one character each. */
export const utf8Encode = (text: string) =>
  Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join('')

/** Base64 of any text. */
export const base64Encode = (text: string) => text ? btoa(utf8Encode(text)) : text

/** Base64 of a text whose characters are bytes; throws a `TypeError` for others. */
export const weBtoa = (value: unknown) => {
  try {
    return btoa(String(value))
  } catch {
    throw new TypeError('Failed to execute \'btoa\' on \'Window\': The string to be encoded contains characters outside of the Latin1 range.')
  }
}

/** How the mall takes passwords. One whose server expects another form changes this line. */
export const base64Encrypt = (password: string) => base64Encode(password)

/** Undoes percent-encoding, which openers apply to some values more than once; what isn't encoded, such as "100%", stays as it is. */
export const percentDecode = (text = '', times = 1): string => {
  try {
    return times ? percentDecode(decodeURIComponent(text), times - 1) : text
  } catch {
    return text
  }
}
