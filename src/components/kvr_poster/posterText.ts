/** Breaks a text into lines of the given width. If it needs more than `mostLines`, the last line ends in "...". */
export const wrapText = (text: string, width: number, mostLines: number, measure: (text: string) => number): string[] => {
  const lines: string[] = []
  let rest = [...text]
  while (rest.length) {
    const end = rest.findIndex((_, index) => measure(rest.slice(0, index + 1).join('')) >= width)
    if (end < 0) return [...lines, rest.join('')]
    if (lines.length === mostLines - 1) return [...lines, `${rest.slice(0, Math.max(0, end - 1)).join('')}...`]
    // A character wider than the line still gets a line of its own.
    const cut = Math.max(1, end)
    lines.push(rest.slice(0, cut).join(''))
    rest = rest.slice(cut)
  }
  return lines
}

/** Position and size of a picture that is scaled to fit into a square and centred there. */
export const fitInto = (size: number, width: number, height: number) => {
  const scale = size / Math.max(width, height)
  const fitted = { width: width * scale, height: height * scale }
  return { x: (size - fitted.width) / 2, y: (size - fitted.height) / 2, ...fitted }
}
