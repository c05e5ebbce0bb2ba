import { getDiyStyleOnce } from '@/diyStyle'
import { setGuards, setPages, tabBar, type Query, type Redirect, type Route } from '@/shell'
import { useStore, type SessionUser } from '@/store'
import { setLoginTarget } from '@/utils/goLogin'
import { detectNetWork, offlinePage } from '@/utils/offline'
import { applicationPage, isForBuyers, sellerHome } from '@/utils/role'
import { statAfterEachAction } from '@/utils/stat'
import { pageRoutes, tabItems } from './pages'

const login = '/pages/public/login'

/** Page that opens instead when a seller opens a buyers' page: the sellers' home page or, before the store is approved, the page of its application. */
const sellerPage = ({ applyState, ...user }: SessionUser) =>
  applyState === null || applyState === undefined ? sellerHome(user) : applicationPage(applyState)

/** Redirects sellers away from the buyers' pages, except from the login and the offline page. */
export const sellerConfinementGuard = (path: string, user: SessionUser): Redirect | undefined => {
  const target = sellerPage(user)
  const isFree = !isForBuyers(path) || path === login || path === offlinePage
  return isFree || !target ? undefined : { path: target }
}

/** For pages that need a login: redirects guests to the login page, and members away from the sellers' pages. */
export const loginGuard = (path: string, query: Query, isLoggedIn: boolean): Redirect | undefined => {
  if (isLoggedIn) return path.includes('vendor') && !path.includes('switch') ? { path: '/pages/user/user' } : undefined
  setLoginTarget({ path, query })
  return { path: login, isAbove: true }
}

const refreshStyleOnce = getDiyStyleOnce()

const before = ({ path, query, page }: Route): Redirect | undefined => {
  refreshStyleOnce()
  const { isSeller, hasLogin, userInfo } = useStore()
  if (isSeller) return sellerConfinementGuard(path, userInfo)
  if (page.checkLogin) return loginGuard(path, query, hasLogin)
  return undefined
}

/** Without a network, the offline page opens on top of these pages, but replaces most others. */
const tabberRoute = [...tabItems.map(({ path }) => path), '/pages/user/followTransfer']

setPages(pageRoutes, tabItems.map(({ path }) => path))
tabBar.items = tabItems
setGuards({
  before,
  after(to, from) {
    void detectNetWork(tabberRoute, to)
    statAfterEachAction(to, from)
  },
  owner() {
    const { userInfo, hasLogin } = useStore()
    return userInfo.memberId ?? hasLogin
  },
})
