const step = 10

/**
 * Measures how much of a scratch card's cover has been removed. Counts small squares, which is faster than reading
 * pixels from the canvas.
 */
export const scratchedArea = (width: number, height: number) => {
  const [columns, rows] = [Math.ceil(width / step), Math.ceil(height / step)]
  const clear = new Set<number>()

  return {
    /** Removes the cover in a square around a point. */
    scratch(x: number, y: number, size: number) {
      const from = (middle: number) => Math.max(0, Math.ceil((middle - size / 2) / step))
      const to = (middle: number, count: number) => Math.min(count, Math.floor((middle + size / 2) / step))
      for (let row = from(y); row < to(y, rows); row += 1) {
        for (let column = from(x); column < to(x, columns); column += 1) clear.add(row * columns + column)
      }
    },
    /** Returns the removed part of the cover, in percent. */
    share: () => clear.size / (columns * rows) * 100,
  }
}
