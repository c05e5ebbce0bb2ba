import { Capacitor } from '@capacitor/core'
import { ignoreStrayTaps } from './doubleTaps'
import { startHistory } from './history'
import { hasPage, hidePage, parseQuery, pressBack, showPage, topPage } from './pages'
import { registerPhone } from './phone'
import { followStatusBar } from './statusBar'

export interface ShowOptions { path: string, query: Record<string, string>, q?: string }
export interface AppHooks {
  launch: () => void
  /** At the start and at every return to the front. */
  show: (options: ShowOptions) => void
  hide: () => void
  exit: () => void
}

let launchText = ''
let showAgain: (query: ShowOptions['query']) => void = () => {}
/** The link or text with which the phone opened the app. */
export const launchArguments = () => launchText
export const clearLaunchArguments = () => void (launchText = '')
/** A link, or a text that holds one in quotes, opens the app while it runs. */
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
 * Links into the app arrive as launch arguments, whether they start it or find it running. The phone keeps one until it is listened to,
 * and tells it once; its `getLaunchUrl` gives the same one again after each reload.
 */
const listenToPhone = async () => {
  const { App } = await import('@capacitor/app')
  await App.addListener('appUrlOpen', ({ url }) => openWith(url))
  await App.addListener('backButton', () => {
    if (!pressBack()) void App.exitApp()
  })
}

/** Offers what the phone's own plug-ins give; nothing in a browser. */
export const preparePhone = async () => {
  if (!Capacitor.isNativePlatform()) return
  const { nativeParts, confirmStart } = await import('./native')
  registerPhone(nativeParts)
  confirmStart(() => topPage()?.isDrawn)
}

/**
 * The keyboard takes half of the window, on iPhones thanks to its plug-in: what is written into moves to the middle of the rest,
 * clear of all bars.
 */
const keepFieldInView = () => {
  const field = document.activeElement
  if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'center' })
}

export const startApp = (hooks: AppHooks) => {
  const start = { path: location.pathname.slice(1), query: parseQuery(location.search) }
  startHistory()
  ignoreStrayTaps()
  addEventListener('resize', keepFieldInView)
  // Only a link says something: the page on the screen isn't one.
  showAgain = (query) => hooks.show({ ...showOptions(), query })
  if (Capacitor.isNativePlatform()) {
    void listenToPhone()
    followStatusBar()
  }
  hooks.launch()
  // A link from elsewhere may name a page by another address: the app leads it on.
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

/** The app is drawn upright; where nothing can hold the screen, it turns with the phone. */
export const lockUpright = () => {
  const orientation = screen.orientation as ScreenOrientation & { lock?: (to: string) => Promise<void> } | undefined
  orientation?.lock?.('portrait-primary').catch(() => {})
}

/** Name and code of the running edition. */
export const appEdition = async (): Promise<{ name: string, code: string }> => {
  if (!Capacitor.isNativePlatform()) return { name: __APP_VERSION__, code: __APP_BUILD__ }
  const { App } = await import('@capacitor/app')
  const { version, build } = await App.getInfo()
  return { name: version, code: build }
}
