import { expect, test } from 'vitest'
import { arrange } from './arrangements'

const square = { width: 100, height: 100 }
const wide = { width: '200', height: '100' }

test.each<[name: string, style: number | string, pictures: object[], boxes: string[], height: number]>([
  ['one below the other', 0, [wide, square], ['0 0 750 375', '0 375 750 750'], 1125],
  ['one below the other, with margins', 1, [wide, wide], ['20 20 710 355', '20 395 710 355'], 770],
  ['two in a row, as high as the first one', 2, [wide, square, square], ['20 0 345 173', '385 0 345 173', '20 173 345 345'], 517.5],
  ['three in a row', '3', [square, wide, wide, wide], ['20 20 223 230', '263 20 223 230', '507 20 223 230', '20 270 223 115'], 385],
  ['one beside two', 4, [square, square, square], ['20 0 345 365', '385 0 345 173', '385 193 345 173'], 365],
  ['small and large ones in turn', 5, Array(5).fill(square), ['20 20 230 230', '270 20 460 230', '20 270 460 230', '500 270 230 230', '20 520 460 230'], 750],
  ['in two columns, with one missing', 6, Array(3).fill(square), ['20 20 345 173', '20 213 345 345', '385 20 345 345'], 557.5],
  ['four small ones, without the tall fifth', 7, Array(4).fill(square), ['20 20 223 223', '263 20 223 223', '20 263 223 223', '263 263 223 223'], 1460 / 3],
  ['in an unknown layout', 12, [square], [], 0],
  ['none at all', 1, [], [], 0],
])('arranges pictures: %s', (_, style, pictures, boxes, height) => {
  const arranged = arrange(style, pictures)
  expect(arranged.boxes.map((box) => [box.left, box.top, box.width, box.height].map((length) => Math.round(length)).join(' '))).toEqual(boxes)
  expect(arranged.height).toBeCloseTo(height)
})
