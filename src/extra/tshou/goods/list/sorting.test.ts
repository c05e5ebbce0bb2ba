import { expect, test } from 'vitest'
import { sortOf } from './sorting'

test('reverses the sort direction with each tap on price or commission', () => {
  let isRotate = false
  const sent = [2, 2, 2, 3, 0, 1, 3, 2].map((tab) => {
    const next = sortOf(tab, isRotate)
    isRotate = next.isRotate
    return next.sort
  })
  expect(sent).toEqual([3, 2, 3, 4, 0, 1, 5, 2])
})
