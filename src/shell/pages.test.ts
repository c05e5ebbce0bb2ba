import { beforeEach, expect, it, vi } from 'vitest'
import {
  alive, goBack, openPage, parseQuery, prePage, pressBack, replaceAll, replacePage, restorePages, resume, returnTo, setGuards, setPages, showPage, stack, switchTab, tapTab, topPage, type OpenPage,
} from './pages'

const paths = ['/tabs/home', '/tabs/cart', '/login', '/goods', '/order', '/pay', '/mine']
const routes = () => stack.map(({ path }) => path)
const after = vi.fn()

/** Marks the top page as drawn. In the app, `PageFrame` does this a moment after the page opens. */
const draw = () => {
  const page = topPage()!
  page.isDrawn = true
  showPage(page)
  return page
}
const spyOn = (page: OpenPage) => {
  const calls: string[] = []
  for (const name of ['show', 'hide', 'unload'] as const) page.hooks[name].add(() => calls.push(name))
  return calls
}

beforeEach(() => {
  alive.splice(0)
  stack.splice(0)
  setPages(paths.map((path) => ({ path, checkLogin: path === '/mine', isLogin: path === '/login', isPart: path === '/pay', load: async () => ({ default: {} }) })), ['/tabs/home', '/tabs/cart'])
  setGuards({ before: () => undefined, after, owner: () => undefined })
  replaceAll('/tabs/home')
  after.mockClear()
})

it('updates the page stack for each kind of navigation', () => {
  openPage('/goods')
  openPage('/order')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/order'])
  replacePage('/pay')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/pay'])
  switchTab('/tabs/cart')
  expect(routes()).toEqual(['/tabs/cart'])
  openPage('/goods')
  openPage('/tabs/home')
  expect(routes()).toEqual(['/tabs/home'])
  openPage('/goods')
  openPage('/order')
  openPage('/pay')
  expect(goBack(2)).toBe(true)
  expect(routes()).toEqual(['/tabs/home', '/goods'])
  replaceAll('/order')
  expect(routes()).toEqual(['/order'])
  expect(goBack()).toBe(false)
  expect(openPage('/nowhere')).toBe(false)
})

it('restores the open pages after a reload, except for pages that depend on the one below', () => {
  stack.splice(0)
  restorePages(['/tabs/home', '/goods', '/order', '/pay', '/pay'])
  expect(stack.map(({ path, awake }) => [path, awake])).toEqual([['/tabs/home', false], ['/goods', false], ['/order', true]])
})

it('keeps a tab page alive until the whole stack is replaced', () => {
  const home = draw()
  const calls = spyOn(home)
  switchTab('/tabs/cart')
  switchTab('/tabs/home')
  expect(topPage()).toBe(home)
  expect(calls).toEqual(['hide', 'show'])
  replaceAll('/tabs/home')
  expect(topPage()).not.toBe(home)
  expect(calls).toEqual(['hide', 'show', 'unload'])
})

it('calls the show hook only after the page was drawn, and the unload hook when the page closes', () => {
  openPage('/goods')
  const goods = topPage()!
  const calls = spyOn(goods)
  expect(calls).toEqual([])
  draw()
  openPage('/order')
  goBack()
  goBack()
  expect(calls).toEqual(['show', 'hide', 'show', 'unload'])
})

it('passes query values as strings, both from the URL and from an object', () => {
  openPage('/goods?vid=7&u=MTI=&name=a%26b', { productId: 5, none: undefined, list: [1, 2] })
  expect(topPage()!.query).toEqual({ vid: '7', u: 'MTI=', name: 'a&b', productId: '5', list: '[1,2]' })
  expect(parseQuery('?rate=100%&x')).toEqual({ rate: '100%', x: '' })
})

it('opens the login above the current page, even if that page was to be replaced', () => {
  setGuards({ before: ({ path }) => path === '/order' ? { path: '/login', isAbove: true } : undefined })
  openPage('/goods')
  replacePage('/order')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/login'])
  replacePage('/pay')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/pay'])
})

it('closes the old page when the same page would open directly above it', () => {
  openPage('/goods', { id: 1 })
  openPage('/login')
  const calls = spyOn(stack[1]!)
  replacePage('/goods?id=1')
  expect([routes(), calls]).toEqual([['/tabs/home', '/goods'], ['unload']])
  openPage('/login')
  replacePage('/goods?id=2')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/goods'])
})

it('doesn\'t show a member\'s page to another user who goes back', () => {
  let owner: number | undefined = 1
  setGuards({ owner: () => owner })
  openPage('/goods')
  openPage('/mine')
  const mine = topPage()!
  openPage('/login')
  goBack()
  expect(topPage()).toBe(mine)

  openPage('/login')
  owner = 2
  goBack()
  expect([routes(), topPage() === mine, alive.includes(mine)]).toEqual([['/tabs/home', '/goods', '/mine'], false, false])

  // A page that needs a login waits below the login page, also while the guest reads the agreement.
  owner = undefined
  openPage('/login')
  openPage('/order')
  goBack()
  expect(routes()).toEqual(['/tabs/home', '/goods', '/mine', '/login'])
  goBack()
  expect(routes()).toEqual(['/tabs/home', '/goods'])
})

it('returns to a page with the member\'s input, unless a guard now redirects from it', () => {
  setGuards({ owner: () => 1 })
  openPage('/order')
  const order = topPage()!
  order.isWritten = true
  openPage('/login')
  openPage('/goods')
  expect([resume('/pay'), resume('/order'), topPage() === order]).toEqual([false, true, true])

  openPage('/login')
  setGuards({ before: ({ path }) => path === '/order' ? { path: '/mine' } : undefined })
  goBack()
  expect(routes()).toEqual(['/mine'])
})

it('returns from a login to the same member\'s input, also from a page that has opened above the login page', () => {
  let owner: number | undefined = 1
  setGuards({ owner: () => owner })
  openPage('/mine')
  const mine = topPage()!
  mine.isWritten = true
  for (const [path, memberId] of [['/login', 1], ['/order', 1], ['/order', 2]] as const) {
    owner = undefined
    openPage('/login')
    if (path !== '/login') openPage(path)
    owner = memberId
    returnTo('/mine')
    expect([routes(), topPage() === mine]).toEqual([['/tabs/home', '/mine'], memberId === 1])
  }
})

it('lets a page block the back key, but allow going back from code', () => {
  openPage('/goods')
  const sources: string[] = []
  topPage()!.hooks.back.add((source) => {
    sources.push(source)
    return source === 'backbutton'
  })
  expect(pressBack()).toBe(true)
  expect(routes()).toEqual(['/tabs/home', '/goods'])
  expect(goBack()).toBe(true)
  expect(routes()).toEqual(['/tabs/home'])
  expect(sources).toEqual(['backbutton', 'navigateBack'])
})

it('closes an open popup first, and then opens the home page if there is no page below', () => {
  replaceAll('/goods')
  const close = vi.fn(() => void topPage()!.closers.pop())
  topPage()!.closers.push(close)
  pressBack()
  expect(close).toHaveBeenCalled()
  expect(routes()).toEqual(['/goods'])
  pressBack()
  expect(routes()).toEqual(['/tabs/home'])
  expect(pressBack()).toBe(false)
})

it('stays on the page if a guard redirects to this page', () => {
  replaceAll('/mine')
  const page = draw()
  setGuards({ before: ({ path }) => path === '/mine' ? undefined : { path: '/mine' } })
  expect(openPage('/goods')).toBe(false)
  // The only page is left: the phone may close the app.
  expect(pressBack()).toBe(false)
  expect(stack).toEqual([page])
})

it('reports every change of the visible page, including going back', () => {
  openPage('/goods')
  goBack()
  expect(after.mock.calls.map(([to, from]) => [from.path, to.path])).toEqual([['/tabs/home', '/goods'], ['/goods', '/tabs/home']])
})

it('gives a page access to what the page below exposes', () => {
  const refresh = vi.fn()
  topPage()!.exposed = { refresh }
  openPage('/goods')
  prePage<{ refresh: () => void }>()?.refresh?.()
  expect(refresh).toHaveBeenCalled()
  goBack()
  expect(prePage()).toBeUndefined()
})

it('notifies a tab page of every tap on its tab, including the tap that opens the page', () => {
  const tapped = vi.fn()
  tapTab('/tabs/cart')
  topPage()!.hooks.tabTap.add(tapped)
  draw()
  expect(tapped).toHaveBeenCalledTimes(1)
  tapTab('/tabs/cart')
  expect(tapped).toHaveBeenCalledTimes(2)
  switchTab('/tabs/home')
  switchTab('/tabs/cart')
  expect(tapped).toHaveBeenCalledTimes(2)
})
