import { markRaw, reactive, shallowReactive, type Component } from 'vue'
import { dismissMessage, hideLoading } from './messages'

export type Query = Record<string, string>

/** Look and behaviour of a page. Omitted fields have the app's default value. */
export interface WindowStyle {
  noTitleBar?: boolean
  /** Hides the back arrow. For pages with a tab bar of their own, because there is no page to go back to. */
  noBackArrow?: boolean
  /** Lays a transparent title bar over the page's content. */
  transparentTitle?: boolean
  whiteTitle?: boolean
  pullDownRefresh?: boolean
  noBounce?: boolean
  noScroll?: boolean
  /** Lets the page below show through. */
  transparent?: boolean
  noSwipeBack?: boolean
  animation?: 'slide' | 'fade'
  /** Distance from the page's end, in px, at which `reachBottom` runs; 50 by default. */
  reachBottom?: number
}

export interface PageRecord {
  /** Path with a leading "/". */
  path: string
  title?: string
  checkLogin?: boolean
  /** Marks login pages. They are skipped when a logged-in user goes back. */
  isLogin?: boolean
  /** The page returns a choice or a text to the page below. After a reload of the app, the page below is therefore created, too. */
  isPicker?: boolean
  /** The page uses data that the page below holds in memory. After a reload of the app this data is gone, so the page below opens instead. */
  isPart?: boolean
  window?: WindowStyle
  load: () => Promise<{ default: Component }>
}

/** `backbutton` is the phone's key or the title bar's arrow, `navigateBack` a call by code. */
type BackSource = 'backbutton' | 'navigateBack'

export interface PageHooks {
  show: () => void
  hide: () => void
  unload: () => void
  /** Runs before the page is left by going back. Returning true keeps the page open. */
  back: (source: BackSource) => boolean | void
  reachBottom: () => void
  pullDownRefresh: () => void
  pageScroll: (scrollTop: number) => void
  tabTap: () => void
}

export interface OpenPage {
  readonly id: number
  readonly record: PageRecord
  readonly path: string
  /** Path without the leading "/". */
  readonly route: string
  readonly query: Query
  /** The account that was logged in when the page was opened; undefined for a guest. */
  readonly owner: unknown
  title: string
  /** Whether the page's content is created. After a reload of the app, covered pages are only created when the user comes back to them. */
  awake: boolean
  isDrawn: boolean
  /** Whether the user has entered or chosen something. The page is then kept when a login or a lost network connection interrupts it. */
  isWritten: boolean
  isShown: boolean
  /** Whether the page is about to navigate by itself. It ignores taps then. */
  isLeaving: boolean
  isRefreshing: boolean
  canRefresh: boolean
  /** Functions and data that the page's component exposes to the page above. */
  exposed?: Record<string, unknown>
  scroller?: HTMLElement
  readonly hooks: { readonly [name in keyof PageHooks]: Set<PageHooks[name]> }
  /** Functions that close the open popups, the latest last. The back key closes popups before the page. */
  readonly closers: (() => void)[]
  /** Components that `layOver` shows above the page. */
  readonly overlays: Overlay[]
}

export interface Overlay { id: number, view: Component, props: Record<string, unknown>, finish: (answer?: unknown) => void }

export interface Route { path: string, query: Query, page: PageRecord }

export interface Redirect {
  path: string
  /** Keeps the previous page open below the new page. */
  isAbove?: boolean
}

export interface Guards {
  /** Runs before a page opens. Can return another page to open instead. */
  before: (to: Route, from: Route | undefined) => Redirect | undefined
  /** Runs after every change of the visible page, also after going back. */
  after: (to: Route, from: Route | undefined) => void
  /** The logged-in account, which owns the opened pages; undefined for a guest. */
  owner: () => unknown
}

type Move = 'open' | 'replace' | 'replaceAll' | 'switchTab'

const table = new Map<string, PageRecord>()
let tabPaths: readonly string[] = []
let guards: Guards = { before: () => undefined, after: () => {}, owner: () => undefined }

/** All open pages in the order they were opened, hidden tab pages included. `stack` holds the visible page and those below it. */
export const alive = shallowReactive<OpenPage[]>([])
export const stack = shallowReactive<OpenPage[]>([])

const followers = new Set<() => void>()
export const onStackChange = (follower: () => void) => followers.add(follower)

export const setPages = (records: readonly PageRecord[], tabs: readonly string[]) => {
  table.clear()
  for (const record of records) table.set(record.path, record)
  tabPaths = tabs
}
export const setGuards = (some: Partial<Guards>) => {
  guards = { ...guards, ...some }
}

const isTab = (path: string) => tabPaths.includes(path)

const decoded = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Parses the query of a URL. Each pair is split at its first "=". */
export const parseQuery = (text: string): Query => {
  const query: Query = {}
  for (const pair of text.replace(/^\?/, '').split('&')) {
    const [, name, value = ''] = /^([^=]+)=?(.*)$/s.exec(pair) ?? []
    if (name) query[decoded(name)] = decoded(value)
  }
  return query
}

/** A page that no longer needs a value sets it to undefined. */
export const queryText = (query: Partial<Query>) => {
  const text = Object.entries(query).flatMap(([name, value]) => value === undefined ? [] : `${encodeURIComponent(name)}=${encodeURIComponent(value)}`).join('&')
  return text && `?${text}`
}

const asText = (value: unknown) => typeof value === 'object' ? JSON.stringify(value) : String(value)

const find = (address: string, values: Record<string, unknown> = {}): Route | undefined => {
  const [path = '', ...rest] = address.split('?')
  const page = table.get(path.startsWith('/') ? path : `/${path}`)
  if (!page) return undefined
  const query = parseQuery(rest.join('?'))
  for (const [name, value] of Object.entries(values)) {
    if (value !== undefined && value !== null) query[name] = asText(value)
  }
  return { path: page.path, query, page }
}

export const hasPage = (address: string) => find(address) !== undefined

const routeOf = (page: OpenPage | undefined): Route | undefined =>
  page && { path: page.path, query: page.query, page: page.record }

let lastId = 0

const create = ({ page, path, query }: Route, awake = true): OpenPage => {
  // Starts loading the page's code early. `PageFrame` handles errors.
  if (awake) page.load().catch(() => {})
  const opened = reactive<OpenPage>({
    id: ++lastId,
    record: markRaw(page),
    path,
    route: path.slice(1),
    query,
    owner: guards.owner(),
    title: page.title ?? '',
    awake,
    isDrawn: false,
    isWritten: false,
    isShown: false,
    isLeaving: false,
    isRefreshing: false,
    canRefresh: true,
    hooks: markRaw({
      show: new Set(), hide: new Set(), unload: new Set(), back: new Set(),
      reachBottom: new Set(), pullDownRefresh: new Set(), pageScroll: new Set(), tabTap: new Set(),
    }),
    closers: markRaw([]),
    overlays: shallowReactive([]),
  }) as OpenPage
  alive.push(opened)
  return opened
}

const run = (page: OpenPage, hook: 'show' | 'hide' | 'unload' | 'reachBottom' | 'pullDownRefresh' | 'tabTap') => {
  for (const call of [...page.hooks[hook]]) call()
}

export const topPage = (): OpenPage | undefined => stack.at(-1)

/** Tab page that a tap on the tab bar has opened, but that isn't drawn yet: its `tabTap` hook runs later. */
let tappedEarly: OpenPage | undefined

/** Runs the top page's `show` hook once it is drawn. */
export const showPage = (page: OpenPage) => {
  if (page !== topPage() || page.isShown || !page.isDrawn) return
  page.isShown = true
  run(page, 'show')
  if (page === tappedEarly) run(page, 'tabTap')
  tappedEarly = undefined
}

export const hidePage = (page: OpenPage) => {
  if (!page.isShown) return
  page.isShown = false
  run(page, 'hide')
}

const close = (page: OpenPage) => {
  const index = alive.indexOf(page)
  if (index < 0) return
  alive.splice(index, 1)
  page.isShown = false
  run(page, 'unload')
}

/** Replaces the stack, then runs the pages' hooks and the guards. */
const restack = (next: OpenPage[], closed: OpenPage[]) => {
  const from = topPage()
  stack.splice(0, stack.length, ...next)
  const top = topPage()!
  if (from && from !== top && !closed.includes(from)) hidePage(from)
  // Also hides the loading overlay, which belongs to the closed page.
  if (from && closed.includes(from)) hideLoading()
  closed.forEach(close)
  top.awake = true
  if (top.record.isPicker && next.length > 1) next.at(-2)!.awake = true
  showPage(top)
  followers.forEach((follow) => follow())
  guards.after(routeOf(top)!, routeOf(from))
}

const isSamePage = (page: OpenPage | undefined, route: Route | undefined) =>
  page && route && page.path === route.path && queryText(page.query) === queryText(route.query)

const moves: Record<Move, (route: Route) => void> = {
  open: (route) => restack([...stack, create(route)], []),

  replace(route) {
    const rest = stack.slice(0, -1)
    // After a first login, the login page still lies below the page that has bound a phone number.
    while (guards.owner() && rest.at(-1)?.record.isLogin) rest.pop()
    // If the same page lies right below, replaces that one, too: going back would show the page twice.
    const below = rest.at(-1)
    if (isSamePage(below, route)) rest.pop()
    restack([...rest, create(route)], stack.slice(rest.length).filter(({ path }) => !isTab(path)))
  },

  replaceAll(route) {
    const gone = [...alive]
    restack([create(route)], gone)
  },

  switchTab(route) {
    const gone = stack.filter((page) => !isTab(page.path))
    const tab = alive.find((page) => page.path === route.path) ?? create({ ...route, query: {} })
    restack([tab], gone)
  },
}

const navigate = (move: Move, address: string, values?: Record<string, unknown>): boolean => {
  const wanted = find(address, values)
  if (!wanted) {
    console.warn(`There is no page ${address}`)
    return false
  }
  const here = topPage()
  const redirect = guards.before(wanted, routeOf(here))
  // Ignores a redirect to the page that is already open.
  if (redirect && !redirect.isAbove && here?.isShown && redirect.path === here.path) return false
  const route = redirect ? find(redirect.path)! : wanted
  if (isTab(route.path) && move !== 'replaceAll') move = 'switchTab'
  else if (redirect?.isAbove && stack.length) move = 'open'
  else if (move === 'switchTab') move = 'replaceAll'
  moves[move](route)
  return true
}

/** Opens a page on top of the current one. The address may carry a query of its own. */
export const openPage = (address: string, query?: Record<string, unknown>) => navigate('open', address, query)
export const replacePage = (address: string, query?: Record<string, unknown>) => navigate('replace', address, query)
/** Leaves the login pages and opens the page at `address`. If this page is still open right below, with unsaved input of the same member, goes back to it. */
export const returnTo = (address: string, query?: Record<string, unknown>) => {
  const route = find(address, query)
  const below = stack.slice(0, -1).filter(({ record }) => !record.isLogin).at(-1)
  const isUnfinished = below?.isWritten && below.owner === guards.owner() && isSamePage(below, route)
  return isUnfinished ? goBack() : replacePage(address, query)
}
/** Closes all pages and opens another one. */
export const replaceAll = (address: string, query?: Record<string, unknown>) => navigate('replaceAll', address, query)
/** Shows one of the five tab pages and closes the pages above them. */
export const switchTab = (address: string) => navigate('switchTab', address)

/**
 * Closes the top `count` pages. The login may have changed since the pages below were opened:
 * - For a guest, pages that need a login are closed, too. Below a login page they stay, because the login leads back to them.
 * - For a logged-in user, login pages from before the login are closed, too.
 * - A page that needs a login and was opened by another member is opened anew.
 */
const leave = (count: number) => {
  const owner = guards.owner()
  const below = stack.slice(0, -count)
  const isToLogin = !owner && below.at(-1)?.record.isLogin
  const rest = below.filter(({ record, owner: opener }) => owner ? opener || !record.isLogin : isToLogin || !record.checkLogin)
  const page = rest.pop()
  // Checks whether the user may still see the page: an account may have changed from seller to member since the page was opened.
  const redirect = page && guards.before(routeOf(page)!, undefined)
  if (!page || redirect) return void replaceAll(redirect?.path ?? tabPaths[0]!)
  const isForeign = page.record.checkLogin && page.owner !== owner
  const next = [...rest, isForeign ? create(routeOf(page)!) : page]
  restack(next, stack.filter((other) => !next.includes(other)))
}

/** Runs the page's back hooks. Returns true if one of them keeps the page open. */
const isKept = (page: OpenPage, source: BackSource) =>
  [...page.hooks.back].map((hook) => hook(source)).some((kept) => kept === true)

/** Goes back to the latest page whose path begins with `area` and on which the same member has entered something. Returns false if there is none. */
export const resume = (area: string): boolean => {
  const owner = guards.owner()
  const begun = stack.slice(0, -1).map((page) => page.isWritten && page.owner === owner && page.path.startsWith(area)).lastIndexOf(true)
  if (begun >= 0) leave(stack.length - 1 - begun)
  return begun >= 0
}

/** Closes the top pages. Returns false if there is no page below, or if a back hook keeps the page open. */
export const goBack = (count = 1): boolean => {
  const page = topPage()
  const steps = Math.min(count, stack.length - 1)
  if (!page || steps < 1 || isKept(page, 'navigateBack')) return false
  leave(steps)
  return true
}

/**
 * Handles the phone's back key, the browser's back button and the title bar's arrow: closes the open question or popup, or else the page.
 * Returns false if there is nothing to close.
 */
export const pressBack = (count = 1): boolean => {
  const page = topPage()
  if (!page || dismissMessage()) return Boolean(page)
  const closePopup = page.closers.at(-1)
  if (closePopup) {
    closePopup()
    return true
  }
  if (isKept(page, 'backbutton')) return true
  if (stack.length > 1) leave(Math.min(count, stack.length - 1))
  else if (isTab(page.path)) return false
  else return replaceAll(tabPaths[0] ?? page.path)
  return true
}

export const currentRoute = (): { path: string, query: Query } | undefined => {
  const page = topPage()
  return page && { path: page.path, query: page.query }
}

/** Functions and data that the page below the current one exposes. Undefined if there is no page below. */
export const prePage = <T = Record<string, unknown>>(): Partial<T> | undefined =>
  stack.at(-2)?.exposed as Partial<T> | undefined

/** Handles a tap on the tab bar, also on the current tab. */
export const tapTab = (path: string) => {
  if (topPage()?.path !== path) switchTab(path)
  const page = topPage()
  if (page?.path !== path) return
  if (page.isDrawn) run(page, 'tabTap')
  else tappedEarly = page
}

export const pullDown = (page: OpenPage) => {
  page.isRefreshing = true
  run(page, 'pullDownRefresh')
}
/** Hides the refresh indicator on all pages, because the response may arrive after its page was hidden. */
export const stopPullDownRefresh = () => alive.forEach((page) => void (page.isRefreshing = false))
export const reachBottom = (page: OpenPage) => run(page, 'reachBottom')

/** Reopens the pages after a reload of the app. Pages below the top one are only created when the user comes back to them. */
export const restorePages = (addresses: string[]): void => {
  if (addresses.length > 1 && find(addresses.at(-1)!)?.page.isPart) return restorePages(addresses.slice(0, -1))
  const below = addresses.slice(0, -1).flatMap((address) => find(address) ?? [])
  stack.push(...below.map((route) => create(route, false)))
  const address = addresses.at(-1)
  if (!address || !navigate('open', address)) navigate('replaceAll', tabPaths[0]!)
}
