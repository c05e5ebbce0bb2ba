import { expect, test } from 'vitest'
import { sortOf } from './sorting'

test('sends both directions in turn, shared by price and commission', () => {
  let isRotate = false
  const sent = [2, 2, 2, 3, 0, 1, 3, 2].map((tab) => {
    const next = sortOf(tab, isRotate)
    isRotate = next.isRotate
    return next.sort
  })
  expect(sent).toEqual([3, 2, 3, 4, 0, 1, 5, 2])
})
