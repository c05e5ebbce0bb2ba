import { currentRoute, networkType, openPage, replacePage, stack, storage } from '@/shell'

/**
 * Without a network the offline page comes up over a tab page and over what somebody is filling in, or in place of any other page.
 * Guard and offline page, which may belong to different runs of the app, tell each other through storage.
 */
export const offlinePage = '/standard/netNetwork/netNetwork'

/** Opens it once: an offline page on top of another could not be left. */
export const showOfflinePage = (open = openPage) => {
  if (currentRoute()?.path !== offlinePage) open(offlinePage)
}

type Timer = ReturnType<typeof setTimeout> | undefined
let decision: Timer
let cleanUp: Timer
let comeBack: Timer

const decide = (isTab: boolean, path: string) => {
  const depth = stack.length
  const known = storage.get<number>('routeNetwork') || 0
  const tab = storage.get<string>('routeTabber')
  if (isTab && tab && tab !== path) {
    storage.remove('routeNetwork')
    return showOfflinePage()
  }
  storage.set('routeNetwork', depth)
  if (known && depth <= known) {
    // Going back needs no network.
    clearTimeout(cleanUp)
    cleanUp = setTimeout(() => storage.remove('configRoue'), 3000)
  } else if (isTab) {
    storage.set('routeTabber', path)
    showOfflinePage()
  } else {
    showOfflinePage(stack.at(-1)?.isWritten ? openPage : replacePage)
  }
}

/** The page that the offline page went back to is loaded afresh. */
const reload = () => {
  if (!storage.get('netNetworkFlag')) return
  storage.remove('netNetworkFlag')
  storage.remove('routeNetwork')
  const page = storage.get<string>('netNetwork')
  if (page) replacePage(page)
}

/** Looks after every page change whether there is a network. */
export const detectNetWork = async (tabberRoute: readonly string[], { path }: { path: string }) => {
  if (path === offlinePage) return
  const type = await networkType().catch(() => undefined)
  if (type === 'none') {
    storage.remove('netNetworkFlag')
    storage.set('configRoue', 1)
    clearTimeout(decision)
    decision = setTimeout(() => decide(tabberRoute.includes(path), path), 100)
  } else if (type) {
    clearTimeout(decision)
    clearTimeout(comeBack)
    comeBack = setTimeout(reload)
  }
}
