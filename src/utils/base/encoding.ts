/** The UTF-8 bytes of a text, as a string with one character per byte. */
export const utf8Encode = (text: string) =>
  Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join('')

/** Base64 of any text. */
export const base64Encode = (text: string) => text ? btoa(utf8Encode(text)) : text

/** Base64 of a text with Latin-1 characters only; throws a `TypeError` for others. */
export const weBtoa = (value: unknown) => {
  try {
    return btoa(String(value))
  } catch {
    throw new TypeError('Failed to execute \'btoa\' on \'Window\': The string to be encoded contains characters outside of the Latin1 range.')
  }
}

/** Encodes a password as the server expects it. For a server with another encoding, change this line. */
export const base64Encrypt = (password: string) => base64Encode(password)

/** Decodes percent-encoding `times` times, as some links encode a value more than once. Text that isn't encoded, such as "100%", stays. */
export const percentDecode = (text = '', times = 1): string => {
  try {
    return times ? percentDecode(decodeURIComponent(text), times - 1) : text
  } catch {
    return text
  }
}
