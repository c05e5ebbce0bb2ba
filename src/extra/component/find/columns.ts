/** Number of works that one request loads: a page of the list. */
export const pageSize = 10

/**
 * Distributes rows over two columns. Of each page, the first half goes to the left column and the rest to the right one.
 * Visible rows therefore keep their places when the next page is loaded.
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
