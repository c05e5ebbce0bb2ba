import { expect, it, vi } from 'vitest'
import { storage } from '@/shell'

vi.mock('@/utils/request', () => ({ ask: vi.fn(async () => ({ state: 255 })) }))
const { loginGuard, sellerConfinementGuard } = await import('./index')
const { pageRoutes } = await import('./pages')

it.each([
  ['/pages/index/index', null, '/vendor/index/storeIndex'],
  ['/pages/index/index', undefined, '/vendor/index/storeIndex'],
  ['/standard/product/detail', 0, '/vendor/switch/settleType'],
  ['/extra/live/liveList', '0', '/vendor/switch/settleType'],
  ['/pages/cart/cart', 3, '/vendor/switch/storeEntry'],
  ['/pages/cart/cart', -1, undefined],
  ['/pages/public/login', 0, undefined],
  ['/standard/netNetwork/netNetwork', null, undefined],
  ['/subcontracting/order/list', 0, undefined],
  ['/vendor/goods/list', 0, undefined],
])('the redirect for a seller who opens %s with the application state %s is %s', (path, applyState, target) => {
  expect(sellerConfinementGuard(path, { storeId: 7, applyState })?.path).toBe(target)
})

it.each([
  ['/vendor/goods/list', '/pages/user/user'],
  ['/vendor/switch/index', undefined],
  ['/subcontracting/order/list', undefined],
])('the redirect for a member who opens %s is %s', (path, target) => {
  expect(loginGuard(path, {}, true)?.path).toBe(target)
})

it('sends a guest to the login, and afterwards to the requested page or the seller entrance', () => {
  expect(loginGuard('/subcontracting/order/detail', { orderSn: '9' }, false)).toEqual({ path: '/pages/public/login', isAbove: true })
  expect(storage.get('fromurl')).toEqual({ url: '/subcontracting/order/detail', query: { orderSn: '9' } })
  loginGuard('/vendor/order/detail', { orderSn: '9' }, false)
  expect(storage.get('fromurl')).toEqual({ url: '/vendor/switch/index', query: { orderSn: '9' } })
})

it('requires a login on every seller page, but not in the shop', () => {
  const needsLogin = (path: string) => pageRoutes.find((page) => page.path === path)?.checkLogin
  expect(pageRoutes.filter(({ path }) => path.startsWith('/vendor/')).every(({ checkLogin }) => checkLogin)).toBe(true)
  expect(['/standard/product/detail', '/pages/user/minePrize', '/subcontracting/order/tradeSuccess'].some(needsLogin)).toBe(false)
})
