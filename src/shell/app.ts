import { Capacitor } from '@capacitor/core'
import { ignoreStrayTaps } from './doubleTaps'
import { startHistory } from './history'
import { hasPage, hidePage, parseQuery, pressBack, showPage, topPage } from './pages'
import { registerPhone } from './phone'
import { followStatusBar } from './statusBar'

export interface ShowOptions { path: string, query: Record<string, string>, q?: string }
export interface AppHooks {
  launch: () => void
  /** Runs at the start and whenever the app returns to the foreground. */
  show: (options: ShowOptions) => void
  hide: () => void
  exit: () => void
}

let launchText = ''
let showAgain: (query: ShowOptions['query']) => void = () => {}
/** The link or text with which the phone opened the app. */
export const launchArguments = () => launchText
export const clearLaunchArguments = () => void (launchText = '')
/** Called when a link or WeChat opens the app, at its start or while it runs. WeChat passes a JSON text that contains a link: the link ends at a quotation mark. */
export const openWith = (text: string) => {
  launchText = text
  const [, search = ''] = /\?([^?"]*)/.exec(text) ?? []
  showAgain(parseQuery(search))
}

const showOptions = (): ShowOptions => {
  const page = topPage()
  return { path: page?.route ?? '', query: page?.query ?? parseQuery(location.search) }
}

/**
 * A link that opens the app arrives as the event `appUrlOpen`, even if the link has started the app. Capacitor keeps the event until a
 * listener is added, and sends it once. `getLaunchUrl` isn't used, because it returns the same link again after each reload.
 */
const listenToPhone = async () => {
  const { App } = await import('@capacitor/app')
  await App.addListener('appUrlOpen', ({ url }) => openWith(url))
  await App.addListener('backButton', () => {
    if (!pressBack()) void App.exitApp()
  })
}

/** Registers the native plug-ins on a phone; does nothing in a browser. */
export const preparePhone = async () => {
  if (!Capacitor.isNativePlatform()) return
  const { nativeParts, confirmStart } = await import('./native')
  registerPhone(nativeParts)
  confirmStart(() => topPage()?.isDrawn)
}

/** Scrolls the focused field to the middle of the window, clear of all bars. Runs when an open keyboard has made the window smaller. */
const keepFieldInView = () => {
  const field = document.activeElement
  if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'center' })
}

export const startApp = (hooks: AppHooks) => {
  const start = { path: location.pathname.slice(1), query: parseQuery(location.search) }
  startHistory()
  ignoreStrayTaps()
  addEventListener('resize', keepFieldInView)
  // Passes on only the query of a new link when the user returns to the app. The query of the current page has been handled before.
  showAgain = (query) => hooks.show({ ...showOptions(), query })
  if (Capacitor.isNativePlatform()) {
    void listenToPhone()
    followStatusBar()
  }
  hooks.launch()
  // The start URL may be an old address without a page: the `show` hook then opens another page.
  hooks.show(hasPage(start.path) ? showOptions() : start)
  document.addEventListener('visibilitychange', () => {
    const page = topPage()
    if (document.hidden) {
      if (page) hidePage(page)
      hooks.hide()
    } else {
      showAgain({})
      if (page) showPage(page)
    }
  })
  addEventListener('pagehide', () => hooks.exit())
}

/** Locks the screen to portrait if the browser allows this. */
export const lockUpright = () => {
  const orientation = screen.orientation as ScreenOrientation & { lock?: (to: string) => Promise<void> } | undefined
  orientation?.lock?.('portrait-primary').catch(() => {})
}

/** Version name and build number of the running app. */
export const appEdition = async (): Promise<{ name: string, code: string }> => {
  if (!Capacitor.isNativePlatform()) return { name: __APP_VERSION__, code: __APP_BUILD__ }
  const { App } = await import('@capacitor/app')
  const { version, build } = await App.getInfo()
  return { name: version, code: build }
}
