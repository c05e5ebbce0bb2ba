import { expect, it } from 'vitest'
import { linkOf } from './linkOf'

it.each([
  ['{"type":"order_news","orderSn":"7","orderType":"integral_order"}', '/standard/point/order/detail'],
  ['{"type":"order_new","orderSn":"7"}', '/subcontracting/order/detail'],
  ['{"type":"toString"}', undefined],
  ['{}', undefined],
  ['null', undefined],
  ['no JSON', undefined],
  ['', undefined],
  [undefined, undefined],
])('the page for a notice with the link "%s" is %s', (link, path) => {
  expect(linkOf(link)?.path).toBe(path)
})
