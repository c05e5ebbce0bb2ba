const units = ['KB', 'MB', 'GB']

/** Bytes as people read them: 1.50MB. */
export const formatSize = (bytes: number) => {
  let size = Math.trunc(bytes)
  if (size < 1024) return `${size}B`
  let unit = -1
  do {
    size /= 1024
    unit += 1
  } while (size >= 1024 && unit < units.length - 1)
  return size.toFixed(2) + units[unit]
}
