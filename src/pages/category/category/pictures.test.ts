import { expect, it } from 'vitest'
import { picturesOf } from './pictures'

it.each([
  ['/a.png', ['/a.png']],
  ['[{"imgUrl":"/a.png"},{"imgUrl":""},null,{"imgUrl":"/b.png"}]', ['/a.png', '/b.png']],
  [[{ imgUrl: '/a.png' }, {}], ['/a.png']],
  ['[{"imgUrl":', []],
  ['', []],
  [undefined, []],
])('finds in %o the pictures %o', (mobileImage, addresses) => {
  expect(picturesOf({ mobileImage }).map(({ imgUrl }) => imgUrl)).toEqual(addresses)
})
