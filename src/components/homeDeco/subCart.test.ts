import { expect, test } from 'vitest'
import { countCarts, subCartLook } from './subCart'

test.each([
  [{}, { style: 2, side: 96, position: 62, isLeft: false }],
  [{ style_type: '3', size: 50, vertical_position: 5, initial_side: 'left' }, { style: 3, side: 72, position: 10, isLeft: true }],
  [{ style_type: 4, size: '200', vertical_position: 90 }, { style: 2, side: 112, position: 85, isLeft: false }],
])('reads the look of the cart button from %j', (block, look) => {
  expect(subCartLook({ type: 'sub_cart', ...block })).toEqual(look)
})

test('counts lines and pieces of both carts, and takes invalid quantities as 0', () => {
  const cart = (...numbers: (number | string | undefined)[]) => ({ storeCartGroupList: [{ storeId: 1, promotionCartGroupList: [{ cartList: numbers.map((buyNum) => ({ buyNum })) }, {}] }] })
  expect(countCarts(cart(3, '3'), cart(1))).toEqual({ kinds: 3, pieces: 7 })
  expect(countCarts(cart(undefined, -2, 'many'), undefined, {})).toEqual({ kinds: 3, pieces: 0 })
})
