import { expect, test } from 'vitest'
import { twoColumns } from './columns'

const upTo = (count: number, from = 1) => Array.from({ length: count }, (_, index) => from + index)

test.each([
  [0, [], []],
  [1, [], [1]],
  [5, [1, 2], [3, 4, 5]],
  [10, upTo(5), upTo(5, 6)],
  // The first page's rows keep their columns when the second page is added.
  [13, [...upTo(5), 11], [...upTo(5, 6), 12, 13]],
])('distributes %i works over two columns', (count, left, right) => {
  expect(twoColumns(upTo(count))).toEqual([left, right])
})
