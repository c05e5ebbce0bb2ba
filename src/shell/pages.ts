import { markRaw, reactive, shallowReactive, type Component } from 'vue'
import { dismissMessage, hideLoading } from './messages'

export type Query = Record<string, string>

/** How a page's window looks and behaves; what is left out takes the app's usual value. */
export interface WindowStyle {
  noTitleBar?: boolean
  /** It has a tab bar of its own, and nothing to go back to. */
  noBackArrow?: boolean
  /** The title bar lies over the page. */
  transparentTitle?: boolean
  whiteTitle?: boolean
  pullDownRefresh?: boolean
  noBounce?: boolean
  noScroll?: boolean
  /** The page below shows through. */
  transparent?: boolean
  noSwipeBack?: boolean
  animation?: 'slide' | 'fade'
  /** How near to its end, in px, a list of the page asks for more. */
  reachBottom?: number
}

export interface PageRecord {
  /** With a leading "/". */
  path: string
  title?: string
  checkLogin?: boolean
  /** A way to log in. */
  isLogin?: boolean
  /** It hands what is chosen there, or a word, to the page below. */
  isPicker?: boolean
  /** It works on what the page below holds. That is gone once the phone has ended the app: the page below opens in its place. */
  isPart?: boolean
  window?: WindowStyle
  load: () => Promise<{ default: Component }>
}

/** `backbutton` is the phone's key or the title bar's arrow, `navigateBack` a call by code. */
export type BackSource = 'backbutton' | 'navigateBack'

export interface PageHooks {
  show: () => void
  hide: () => void
  unload: () => void
  /** True keeps the page open. */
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
  /** The path as the page stack names it: without the leading "/". */
  readonly route: string
  readonly query: Query
  /** Who was logged in when it was opened. */
  readonly owner: unknown
  title: string
  /** A page below a reloaded one is built only when the user comes back to it. */
  awake: boolean
  isDrawn: boolean
  /** Somebody has written or chosen something here: it stays, whatever comes between. */
  isWritten: boolean
  isShown: boolean
  /** It goes in a moment, by itself. */
  isLeaving: boolean
  isRefreshing: boolean
  canRefresh: boolean
  /** What the page's component exposes to the page above. */
  exposed?: Record<string, unknown>
  scroller?: HTMLElement
  readonly hooks: { readonly [name in keyof PageHooks]: Set<PageHooks[name]> }
  /** Popups that the back key closes first, the latest last. */
  readonly closers: (() => void)[]
  /** What the app lays over the page from outside its component. */
  readonly overlays: Overlay[]
}

export interface Overlay { id: number, view: Component, props: Record<string, unknown>, finish: (answer?: unknown) => void }

export interface Route { path: string, query: Query, page: PageRecord }

export interface Redirect {
  path: string
  /** Keeps the page that the user came from below the new one. */
  isAbove?: boolean
}

export interface Guards {
  /** Decides at once whether a page opens, or where the user is sent instead. */
  before: (to: Route, from: Route | undefined) => Redirect | undefined
  /** Runs after every change of the visible page, a return included. */
  after: (to: Route, from: Route | undefined) => void
  /** Whose the pages are that need a login; undefined while nobody is logged in. */
  owner: () => unknown
}

type Move = 'open' | 'replace' | 'replaceAll' | 'switchTab'

const table = new Map<string, PageRecord>()
let tabPaths: readonly string[] = []
let guards: Guards = { before: () => undefined, after: () => {}, owner: () => undefined }

/** All pages alive, in the order they were opened; the stack says which of them lie on one another. */
export const alive = shallowReactive<OpenPage[]>([])
export const stack = shallowReactive<OpenPage[]>([])

const followers = new Set<() => void>()
/** Calls after every change of the stack. */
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

/** Reads the values behind a "?"; each pair is cut at its first "=". */
export const parseQuery = (text: string): Query => {
  const query: Query = {}
  for (const pair of text.replace(/^\?/, '').split('&')) {
    const [, name, value = ''] = /^([^=]+)=?(.*)$/s.exec(pair) ?? []
    if (name) query[decoded(name)] = decoded(value)
  }
  return query
}

export const queryText = (query: Query) => {
  const text = Object.entries(query).map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`).join('&')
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
  // Its files come while the frame is being drawn; the frame tells when they don't.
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
    exposed: undefined,
    scroller: undefined,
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

/** The tab page that a tap opened: it hears of the tap once it is drawn. */
let tappedEarly: OpenPage | undefined

/** Tells the top page that it shows, once it is drawn. */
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

/** Puts the stack into its new order, then tells pages and hooks. */
const restack = (next: OpenPage[], closed: OpenPage[]) => {
  const from = topPage()
  stack.splice(0, stack.length, ...next)
  const top = topPage()!
  if (from && from !== top && !closed.includes(from)) hidePage(from)
  // Whatever a closed page was waiting for concerns nobody any more.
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
    // Who goes back doesn't want to find the same page once more.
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
  // Whoever is sent to where he is stays there.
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
/** Opens a page in place of the current one. */
export const replacePage = (address: string, query?: Record<string, unknown>) => navigate('replace', address, query)
/**
 * Leads on to a page in place of the current one, which has asked for a login. What the same member has written into it waits below.
 */
export const returnTo = (address: string, query?: Record<string, unknown>) => {
  const route = find(address, query)
  const below = stack.at(-2)
  const isUnfinished = below?.isWritten && below.owner === guards.owner() && isSamePage(below, route)
  return isUnfinished ? goBack() : replacePage(address, query)
}
/** Closes all pages and opens this one. */
export const replaceAll = (address: string, query?: Record<string, unknown>) => navigate('replaceAll', address, query)
/** Shows one of the five tab pages and closes the pages above them. */
export const switchTab = (address: string) => navigate('switchTab', address)

/**
 * Closes the top pages. One that needs a login is passed over once nobody is logged in, and built anew for another member;
 * a guest's login is passed over once he is logged in.
 */
const leave = (count: number) => {
  const owner = guards.owner()
  const rest = stack.slice(0, -count).filter(({ record, owner: opener }) => owner ? opener || !record.isLogin : !record.checkLogin)
  const page = rest.pop()
  // Since it was opened, somebody may have changed from a seller to a member, or back.
  const redirect = page && guards.before(routeOf(page)!, undefined)
  if (!page || redirect) return void replaceAll(redirect?.path ?? tabPaths[0]!)
  const isForeign = page.record.checkLogin && page.owner !== owner
  const next = [...rest, isForeign ? create(routeOf(page)!) : page]
  restack(next, stack.filter((other) => !next.includes(other)))
}

/** Asks the page's back hooks; true when the page stays. */
const isKept = (page: OpenPage, source: BackSource) =>
  [...page.hooks.back].map((hook) => hook(source)).some((kept) => kept === true)

/** Goes back to what the same member has begun on a page of this area; false when there is nothing. */
export const resume = (area: string): boolean => {
  const owner = guards.owner()
  const begun = stack.slice(0, -1).map((page) => page.isWritten && page.owner === owner && page.path.startsWith(area)).lastIndexOf(true)
  if (begun >= 0) leave(stack.length - 1 - begun)
  return begun >= 0
}

/** Closes the top pages by code; false when there is none below, or the page refuses. */
export const goBack = (count = 1): boolean => {
  const page = topPage()
  const steps = Math.min(count, stack.length - 1)
  if (!page || steps < 1 || isKept(page, 'navigateBack')) return false
  leave(steps)
  return true
}

/**
 * The phone's back key, the browser's and the title bar's arrow: closes what is asked or popped up,
 * else the page. False when there is nothing left to go back to.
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

/** The current page's path and query. */
export const currentRoute = (): { path: string, query: Query } | undefined => {
  const page = topPage()
  return page && { path: page.path, query: page.query }
}

/** What the page below the current one exposes; undefined when there is none. */
export const prePage = <T = Record<string, unknown>>(): Partial<T> | undefined =>
  stack.at(-2)?.exposed as Partial<T> | undefined

/** A tap on the tab bar, the current tab's own item included. */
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
/** Ends the indicator on every page: the answer may come when its page is hidden already. */
export const stopPullDownRefresh = () => alive.forEach((page) => void (page.isRefreshing = false))
export const reachBottom = (page: OpenPage) => run(page, 'reachBottom')

/** Opens the pages of a reloaded address; those below the top are built when they are needed. */
export const restorePages = (addresses: string[]): void => {
  if (addresses.length > 1 && find(addresses.at(-1)!)?.page.isPart) return restorePages(addresses.slice(0, -1))
  const below = addresses.slice(0, -1).flatMap((address) => find(address) ?? [])
  stack.push(...below.map((route) => create(route, false)))
  const address = addresses.at(-1)
  if (!address || !navigate('open', address)) navigate('replaceAll', tabPaths[0]!)
}
