import { expect, it } from 'vitest'
import { authorizationsOf, canBind } from './authorizations'

const bindings = [
  { provider: 'wechat', enabled: '1', bound: 0, canBind: 1, canUnbind: '0' },
  { provider: 'APPLE', name: 'Apple', enabled: true, bound: true, canUnbind: 'true' },
]

it('shows the Apple account only on Apple phones', () => {
  expect(authorizationsOf(bindings, false).map(({ name }) => name)).toEqual(['微信'])
  expect(authorizationsOf(bindings, true).map(({ name }) => name)).toEqual(['微信', 'Apple'])
  expect(authorizationsOf(undefined, true)).toEqual([])
})

it('counts only true, 1 and "1" as set', () => {
  expect(authorizationsOf(bindings, true)).toMatchObject([
    { bound: false, backendCanBind: true, canUnbind: false },
    { bound: true, backendCanBind: false, canUnbind: false },
  ])
})

it.each([
  [true, { wechat: true, apple: false }, true],
  [true, { wechat: false, apple: true }, false],
  [false, { wechat: true, apple: true }, false],
])('offers to link WeChat if the server (%s) and the phone (%j) allow it: %s', (enabled, services, expected) => {
  const [row] = authorizationsOf([{ provider: 'WECHAT', enabled, canBind: true }], true)
  expect(canBind(row!, services)).toBe(expected)
})
