const step = 10

/**
 * Counts how much of a cover has been scratched off. A grid of small squares is enough:
 * no pixels have to be read back from the canvas.
 */
export const scratchedArea = (width: number, height: number) => {
  const [columns, rows] = [Math.ceil(width / step), Math.ceil(height / step)]
  const clear = new Set<number>()

  return {
    /** Clears a square around a point. */
    scratch(x: number, y: number, size: number) {
      const from = (middle: number) => Math.max(0, Math.ceil((middle - size / 2) / step))
      const to = (middle: number, count: number) => Math.min(count, Math.floor((middle + size / 2) / step))
      for (let row = from(y); row < to(y, rows); row += 1) {
        for (let column = from(x); column < to(x, columns); column += 1) clear.add(row * columns + column)
      }
    },
    /** The share that is clear, in per cent. */
    share: () => clear.size / (columns * rows) * 100,
  }
}
