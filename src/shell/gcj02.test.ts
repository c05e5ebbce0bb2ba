import { expect, it } from 'vitest'
import { toGcj02 } from './gcj02'

it.each([
  ['Beijing', [116.404, 39.915], [116.4102445, 39.9164043]],
  ['a place abroad, which stays the same', [2.35, 48.85], [2.35, 48.85]],
])('converts the position for Chinese maps: %s', (_place, [longitude, latitude], expected) => {
  const moved = toGcj02({ longitude: longitude!, latitude: latitude! })
  expect(moved.longitude).toBeCloseTo(expected[0]!, 6)
  expect(moved.latitude).toBeCloseTo(expected[1]!, 6)
})
