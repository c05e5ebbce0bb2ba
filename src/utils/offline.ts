import { currentRoute, hideLoading, ifGranted, networkType, openPage, replacePage, stack, storage } from '@/shell'

/**
 * Without a network, the offline page opens above a tab page or a page with unsaved input, and replaces any other page.
 * `detectNetWork`, which runs after every page change, and the offline page share their state through the storage.
 */
export const offlinePage = '/standard/netNetwork/netNetwork'

/** Pages that stay visible without reception, because people need them when goods are handed over: the buyer's code, or the buyer's address. */
const handoverPages = ['/extra/nearby/voucher', '/subcontracting/order/detail', '/standard/refund/refundDetail', '/vendor/order/orderDetail']

/** Opens the offline page, unless it is already open: a second one above it couldn't be left. */
export const showOfflinePage = (open = openPage) => {
  if (![offlinePage, ...handoverPages].includes(currentRoute()?.path ?? '')) open(offlinePage)
}

/** Whether the phone is offline. If so, also opens the offline page. */
export const isOffline = async (): Promise<boolean> => {
  if (await ifGranted(networkType()) !== 'none') return false
  hideLoading()
  storage.remove('netNetworkFlag')
  showOfflinePage()
  return true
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
    // The user has gone back to a page that is already loaded: no offline page is needed.
    clearTimeout(cleanUp)
    cleanUp = setTimeout(() => storage.remove('configRoue'), 3000)
  } else if (isTab) {
    storage.set('routeTabber', path)
    showOfflinePage()
  } else {
    showOfflinePage(stack.at(-1)?.isWritten ? openPage : replacePage)
  }
}

/** Reloads the page to which the offline page has returned. */
const reload = () => {
  if (!storage.get('netNetworkFlag')) return
  storage.remove('netNetworkFlag')
  storage.remove('routeNetwork')
  const page = storage.get<string>('netNetwork')
  if (page) replacePage(page)
}

/** Checks the network after every page change. */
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
