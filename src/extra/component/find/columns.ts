/** Number of works per request; each page is laid out by itself. */
export const pageSize = 10

/**
 * Two columns: the first half of a page's rows goes to the left, the rest to the right; a single row goes to the right.
 * Each page is laid out by itself, so that the rows on the screen keep their places when more are loaded.
 */
export const twoColumns = <Row>(rows: Row[]): [left: Row[], right: Row[]] => {
  const columns: [Row[], Row[]] = [[], []]
  for (let start = 0; start < rows.length; start += pageSize) {
    const page = rows.slice(start, start + pageSize)
    const half = Math.floor(page.length / 2)
    columns[0].push(...page.slice(0, half))
    columns[1].push(...page.slice(half))
  }
  return columns
}
