import { expect, it } from 'vitest'
import { toGcj02 } from './gcj02'

it.each([
  ['Beijing', [116.404, 39.915], [116.4102445, 39.9164043]],
  ['abroad', [2.35, 48.85], [2.35, 48.85]],
])('moves %s to where the maps draw it', (_place, [longitude, latitude], expected) => {
  const moved = toGcj02({ longitude: longitude!, latitude: latitude! })
  expect(moved.longitude).toBeCloseTo(expected[0]!, 6)
  expect(moved.latitude).toBeCloseTo(expected[1]!, 6)
})
