import { expect, it } from 'vitest'
import { useStore, type MenuRow } from '.'
import { useShopPermission } from './shopPermission'

const rows = (...paths: string[]): MenuRow[] => paths.map((frontPath) => ({ frontPath }))
const tree: MenuRow[] = [
  { frontPath: '/order', children: rows('/order/order_lists', '/order/order_deliver/more') },
  { frontPath: '/store', children: [] },
  { frontPath: '/im' },
]
const signIn = (resourceList?: MenuRow[], storeId?: number) => useStore().saveUser({ storeId, resourceList })

it.each([
  ['order', 'order_lists', true],
  ['order', 'order_deliver', false],
  ['order', 'lists', false],
  ['store', 'msg_lists', null],
  ['im', 'chat', null],
  ['bill', 'lists', null],
  ['', 'lists', null],
])('the seller\'s permission for the menu "%s" and the action "%s" is %s', (menu, action, expected) => {
  signIn(tree, 5)
  expect(useShopPermission().queryPer(menu, action)).toBe(expected)
})

it('returns a menu\'s row if no action is given, but only to sellers', () => {
  signIn(tree, 5)
  expect(useShopPermission().queryPer('im')).toEqual({ frontPath: '/im' })
  expect(useShopPermission().queryPer('bill')).toBeUndefined()
  signIn(tree)
  expect(useShopPermission().queryPer('im')).toBeUndefined()
  signIn(undefined, 5)
  expect(useShopPermission().getResouceList).toEqual([])
})

it('keeps the permissions until the identity changes', () => {
  const isGranted = () => useShopPermission().queryPer('order', 'order_lists')
  const smaller = [{ frontPath: '/order', children: rows('/order/service') }]
  signIn(tree, 5)
  expect(isGranted()).toBe(true)
  signIn(smaller, 5)
  expect(isGranted()).toBe(true)
  useStore().loginRole({ role: 'vendor', access_token: 'a', refresh_token: 'r', storeId: 6, resourceList: smaller })
  expect(isGranted()).toBe(false)
})
