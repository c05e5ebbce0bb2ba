const units = [[1024 ** 3, 'GB'], [1024 ** 2, 'MB'], [1024, 'KB']] as const

/** Converts a number of bytes to a text such as "1.50MB". */
export const formatSize = (bytes: number) => {
  const size = Math.trunc(bytes)
  const [unit, name] = units.find(([least]) => size >= least) ?? []
  return unit ? (size / unit).toFixed(2) + name : `${size}B`
}
