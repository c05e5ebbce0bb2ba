const text = (bytes: Uint8Array, at: number, length: number) => String.fromCharCode(...bytes.subarray(at, at + length))

/** The camera's orientation in a photo's Exif record: 1 to 8. */
const orientationIn = (record: Uint8Array) => {
  if (text(record, 4, 6) !== 'Exif\0\0') return undefined
  const tiff = new DataView(record.buffer, record.byteOffset + 10, record.length - 10)
  const isLittle = tiff.getUint16(0) === 0x4949
  const list = tiff.getUint32(4, isLittle)
  const entries = Array.from({ length: tiff.getUint16(list, isLittle) }, (_, index) => list + 2 + 12 * index)
  const entry = entries.find((at) => tiff.getUint16(at, isLittle) === 0x0112)
  return entry && tiff.getUint16(entry + 8, isLittle)
}

/** Exif record that contains only the orientation. */
const recordOf = (orientation: number) => new Uint8Array([
  0xff, 0xe1, 0, 34, ...[...'Exif\0\0MM'].map((letter) => letter.charCodeAt(0)), 0, 42, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0,
])

/** Whether a segment is metadata to remove. Colour profiles stay: the colours depend on them. */
const isNote = (marker: number, record: Uint8Array) =>
  marker === 0xfe || marker > 0xe0 && marker < 0xf0 && marker !== 0xee && text(record, 4, 11) !== 'ICC_PROFILE'

/** End of the image data that begins at `from`: the next marker that isn't part of it. */
const endOfScan = (bytes: Uint8Array, from: number) => {
  let at = from
  const isPart = (code = 0) => code === 0 || code >= 0xd0 && code <= 0xd7
  do at = bytes.indexOf(0xff, at + 1)
  while (at >= 0 && isPart(bytes[at + 1]))
  return at < 0 ? bytes.length : at
}

/**
 * Removes a photo's metadata, above all the location: it could lead to the home of somebody who writes a review.
 * The camera's orientation stays, else the photo would lie on its side.
 */
export const withoutNotes = async (photo: Blob): Promise<Blob> => {
  const bytes = new Uint8Array(await photo.arrayBuffer())
  if (bytes[0] !== 0xff || bytes[1] !== 0xd8) return photo
  const kept: BlobPart[] = [bytes.subarray(0, 2)]
  let at = 2
  // Leaves out the data after the end marker, where phones append a second picture or a short video.
  while (at < bytes.length && bytes[at + 1] !== 0xd9) {
    const [start, marker] = [at, bytes[at + 1]!]
    const end = start + 2 + bytes[start + 2]! * 256 + bytes[start + 3]!
    if (bytes[start] !== 0xff || !(end > start + 3)) return photo
    at = marker === 0xda ? endOfScan(bytes, end) : end
    const record = bytes.subarray(start, at)
    const orientation = marker === 0xe1 && orientationIn(record)
    if (orientation) kept.push(recordOf(orientation))
    else if (!isNote(marker, record)) kept.push(record)
  }
  return new Blob([...kept, new Uint8Array([0xff, 0xd9])], { type: photo.type })
}
