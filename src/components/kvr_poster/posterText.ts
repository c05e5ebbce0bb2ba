/** Cuts a text into the lines that fit a width; what doesn't fit the last one ends in "...". */
export const wrapText = (text: string, width: number, mostLines: number, measure: (text: string) => number): string[] => {
  const lines: string[] = []
  let rest = [...text]
  while (rest.length) {
    const end = rest.findIndex((_, index) => measure(rest.slice(0, index + 1).join('')) >= width)
    if (end < 0) return [...lines, rest.join('')]
    if (lines.length === mostLines - 1) return [...lines, `${rest.slice(0, Math.max(0, end - 1)).join('')}...`]
    // A sign wider than the line still takes one.
    const cut = Math.max(1, end)
    lines.push(rest.slice(0, cut).join(''))
    rest = rest.slice(cut)
  }
  return lines
}

/** Where a picture lies when it is fitted whole into a square, in its middle. */
export const fitInto = (size: number, width: number, height: number) => {
  const scale = size / Math.max(width, height)
  const fitted = { width: width * scale, height: height * scale }
  return { x: (size - fitted.width) / 2, y: (size - fitted.height) / 2, ...fitted }
}
