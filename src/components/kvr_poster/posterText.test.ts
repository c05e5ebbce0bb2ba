import { expect, it } from 'vitest'
import { fitInto, wrapText } from './posterText'

const measure = (text: string) => text.length * 10

it.each([
  ['短', 1, ['短']],
  ['一二三四五六七八九十', 2, ['一二三四', '五六七...']],
  ['一二三四五六', 2, ['一二三四', '五六']],
  ['一二三四五六', 1, ['一二三...']],
  ['', 2, []],
])('wraps "%s" into at most %i lines', (text, most, lines) => {
  expect(wrapText(text, 50, most, measure)).toEqual(lines)
})

it.each([
  [800, 400, { x: 0, y: 90, width: 360, height: 180 }],
  [400, 800, { x: 90, y: 0, width: 180, height: 360 }],
  [50, 50, { x: 0, y: 0, width: 360, height: 360 }],
])('fits a picture of %i × %i into a square', (width, height, box) => {
  expect(fitInto(360, width, height)).toEqual(box)
})
