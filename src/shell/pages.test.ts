import { beforeEach, expect, it, vi } from 'vitest'
import {
  alive, goBack, openPage, parseQuery, prePage, pressBack, replaceAll, replacePage, restorePages, resume, setGuards, setPages, showPage, stack, switchTab, tapTab, topPage, type OpenPage,
} from './pages'

const paths = ['/tabs/home', '/tabs/cart', '/login', '/goods', '/order', '/pay', '/mine']
const routes = () => stack.map(({ path }) => path)
const after = vi.fn()

/** Marks the top page as drawn, as its frame does a moment after opening it. */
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
  setPages(paths.map((path) => ({ path, checkLogin: path === '/mine', isPart: path === '/pay', load: async () => ({ default: {} }) })), ['/tabs/home', '/tabs/cart'])
  setGuards({ before: () => undefined, after, owner: () => undefined })
  replaceAll('/tabs/home')
  after.mockClear()
})

it('moves the stack as each kind of page change says', () => {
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

it('brings back the pages of before, but for those that worked on what another one held', () => {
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

it('tells pages that they show only once they are drawn, and that they close', () => {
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

it('hands query values over as texts, from the address and by name', () => {
  openPage('/goods?vid=7&u=MTI=&name=a%26b', { productId: 5, none: undefined, list: [1, 2] })
  expect(topPage()!.query).toEqual({ vid: '7', u: 'MTI=', name: 'a&b', productId: '5', list: '[1,2]' })
  expect(parseQuery('?rate=100%&x')).toEqual({ rate: '100%', x: '' })
})

it('puts a login above the page that the user came from, whatever the kind of change', () => {
  setGuards({ before: ({ path }) => path === '/order' ? { path: '/login', isAbove: true } : undefined })
  openPage('/goods')
  replacePage('/order')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/login'])
  replacePage('/pay')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/pay'])
})

it('never lays a page on itself', () => {
  openPage('/goods', { id: 1 })
  openPage('/login')
  const calls = spyOn(stack[1]!)
  replacePage('/goods?id=1')
  expect([routes(), calls]).toEqual([['/tabs/home', '/goods'], ['unload']])
  openPage('/login')
  replacePage('/goods?id=2')
  expect(routes()).toEqual(['/tabs/home', '/goods', '/goods'])
})

it('shows a member\'s pages to nobody else on the way back', () => {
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

  openPage('/login')
  owner = undefined
  goBack()
  expect(routes()).toEqual(['/tabs/home', '/goods'])
})

it('goes back to what a member has begun, unless he may not see it any more', () => {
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

it('lets a page refuse the back key, a call, or both', () => {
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

it('closes an open popup before the page, and never leaves the user on a lone page', () => {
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

it('leaves the user where a guard sends him back to', () => {
  replaceAll('/mine')
  const page = draw()
  setGuards({ before: ({ path }) => path === '/mine' ? undefined : { path: '/mine' } })
  expect(openPage('/goods')).toBe(false)
  // The only page is left: the phone may close the app.
  expect(pressBack()).toBe(false)
  expect(stack).toEqual([page])
})

it('reports every change of the visible page, a return included', () => {
  openPage('/goods')
  goBack()
  expect(after.mock.calls.map(([to, from]) => [from.path, to.path])).toEqual([['/tabs/home', '/goods'], ['/goods', '/tabs/home']])
})

it('gives the page above what the page below exposes', () => {
  const refresh = vi.fn()
  topPage()!.exposed = { refresh }
  openPage('/goods')
  prePage<{ refresh: () => void }>()?.refresh?.()
  expect(refresh).toHaveBeenCalled()
  goBack()
  expect(prePage()).toBeUndefined()
})

it('tells a tab page of every tap on its item, also of the one that opens it', () => {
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
