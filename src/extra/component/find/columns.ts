/** Works are asked for and laid out by so many. */
export const pageSize = 10

/**
 * Two columns: the first half of a page's rows stands on the left, the rest on the right, so that a single one stands on the right.
 * Each page is laid out by itself: what somebody is looking at stays where it is when more comes.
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
