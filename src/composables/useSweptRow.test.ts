import { expect, it } from 'vitest'
import { isSweptOpen } from './useSweptRow'

it.each([
  ['to the left', [200, 300], [150, 310], true],
  ['to the right', [200, 300], [230, 300], false],
  ['by only 3 px', [200, 300], [197, 300], false],
  ['from the left edge', [30, 300], [2, 300], undefined],
  ['more down than to the left', [200, 300], [180, 340], undefined],
  ['to the left and far down', [200, 300], [20, 460], false],
])('decides whether a row opens after a swipe %s', (_, [x, y], [toX, toY], isOpen) => {
  expect(isSweptOpen({ clientX: x!, clientY: y! }, { clientX: toX!, clientY: toY! })).toBe(isOpen)
})
