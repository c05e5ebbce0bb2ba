import { expect, it } from 'vitest'
import { webAddress } from './webAddress'

it.each([
  ['https://pay.example/a?b=100%25', 'https://pay.example/a?b=100%25'],
  ['https%3A%2F%2Fpay.example%2Fa%3Fb%3D1', 'https://pay.example/a?b=1'],
  ['javascript:alert(1)', undefined],
  ['javascript%3Aalert(1)', undefined],
  ['data:text/html,https://pay.example', undefined],
  ['%E0%A4%A', undefined],
  [undefined, undefined],
])('the URL to open for %s is %s', (text, address) => {
  expect(webAddress(text)).toBe(address)
})
