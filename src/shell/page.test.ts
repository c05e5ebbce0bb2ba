import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import { useLeave, useMove } from './page'
import { alive, goBack, openPage, replaceAll, setPages, stack, switchTab, topPage } from './pages'

const routes = () => stack.map(({ path }) => path)

/** Opens a form above the home page. */
const fillIn = () => {
  openPage('/form')
  const page = topPage()!
  page.isDrawn = true
  const ways = createApp({}).runWithContext(() => ({ leave: useLeave(), move: useMove() }))
  return { page, ...ways }
}

beforeEach(() => {
  vi.useFakeTimers()
  alive.splice(0)
  setPages(['/home', '/cart', '/form', '/login', '/done'].map((path) => ({ path, load: async () => ({ default: {} }) })), ['/home', '/cart'])
  replaceAll('/home')
})
afterEach(() => void vi.useRealTimers())

it('takes no taps until the next page opens', () => {
  const { page, move } = fillIn()
  move(() => openPage('/done'), 1000)
  vi.advanceTimersByTime(999)
  expect([page.isLeaving, topPage()]).toEqual([true, page])
  vi.advanceTimersByTime(1)
  expect([page.isLeaving, routes()]).toEqual([false, ['/home', '/form', '/done']])
})

it('closes only after the page above it has closed, and takes no taps until then', () => {
  const { page, leave } = fillIn()
  void leave(1000)
  openPage('/login')
  vi.advanceTimersByTime(5000)
  expect(routes()).toEqual(['/home', '/form', '/login'])
  goBack()
  expect([page.isLeaving, topPage()]).toEqual([true, page])
  vi.runAllTimers()
  expect(routes()).toEqual(['/home'])
})

it('doesn\'t navigate after the user has left the page', () => {
  const { leave, move } = fillIn()
  void leave(1000)
  move(() => openPage('/done'), 1000)
  switchTab('/cart')
  openPage('/login')
  vi.runAllTimers()
  expect(routes()).toEqual(['/cart', '/login'])
})
