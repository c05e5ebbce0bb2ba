import { beforeEach, expect, it, vi } from 'vitest'
import { storage, type StoredKey } from '@/shell'

const shell = vi.hoisted(() => ({
  network: 'none',
  stack: [] as string[],
  moves: [] as string[],
}))
vi.mock('@/shell/network', () => ({ networkType: async () => shell.network }))
vi.mock('@/shell/pages', async (load) => {
  const move = (name: string) => (path: string) => void shell.moves.push(`${name} ${path}`)
  return { ...await load<object>(), stack: shell.stack, currentRoute: () => ({ path: shell.stack.at(-1) }), openPage: move('open'), replacePage: move('replace') }
})

const { detectNetWork, offlinePage } = await import('./offline')

const home = '/pages/index/index'
const cart = '/pages/cart/cart'
const list = '/standard/product/list'
const detail = '/standard/product/detail'
const store = '/standard/store/shopHomePage'

/** Sets the open pages, as if the user had just opened the last one. Waits until the offline check has run. */
const arrive = async (...pages: string[]) => {
  shell.stack.splice(0, shell.stack.length, ...pages)
  await detectNetWork([home, cart], { path: pages.at(-1)! })
  await vi.advanceTimersByTimeAsync(100)
}

beforeEach(() => {
  vi.useFakeTimers()
  shell.network = 'none'
  shell.moves.length = 0
})

it.each([
  ['opens the offline page above a tab page', {}, [cart], [`open ${offlinePage}`], { routeNetwork: 1, routeTabber: cart }],
  ['opens the offline page above another tab page than the last time', { routeNetwork: 1, routeTabber: home }, [cart], [`open ${offlinePage}`], { routeNetwork: undefined, routeTabber: home }],
  ['replaces any other page by the offline page', {}, [home, list], [`replace ${offlinePage}`], { routeNetwork: 2, routeTabber: undefined }],
  ['opens no offline page after the user has gone back', { routeNetwork: 3 }, [home, list], [], { routeNetwork: 2 }],
  ['opens no second offline page', {}, [home, offlinePage], [], { configRoue: undefined }],
])('%s', async (_where, stored, pages, moves, expected) => {
  Object.entries(stored).forEach(([key, value]) => storage.set(key as StoredKey, value))
  await arrive(...pages)
  expect(shell.moves).toEqual(moves)
  expect(Object.fromEntries(Object.keys(expected).map((key) => [key, storage.get(key as StoredKey)]))).toEqual(expected)
})

it('reacts only to the last of several quick page changes, and to none once the network is back', async () => {
  void arrive(home, list)
  void arrive(home, list, detail)
  await arrive(home, list, detail, store)
  expect(shell.moves).toEqual([`replace ${offlinePage}`])

  shell.moves.length = 0
  storage.remove('routeNetwork')
  void detectNetWork([], { path: list })
  await vi.advanceTimersByTimeAsync(50)
  shell.network = 'wifi'
  await arrive(home, list)
  expect(shell.moves).toEqual([])
})

it('reloads a page once after the offline page has closed', async () => {
  shell.network = 'cellular'
  storage.set('netNetworkFlag', 1)
  storage.set('netNetwork', `${detail}?productId=7`)
  await arrive(home, detail)
  await arrive(home, detail)
  expect(shell.moves).toEqual([`replace ${detail}?productId=7`])
})
