import { modal, openPage, storage } from '@/shell'

interface Route { path: string, query?: Record<string, unknown> }

/** Sets the page that opens after the next login. For sellers' pages that is the page where the user switches to the seller account. */
export const setLoginTarget = ({ path, query }: Route) =>
  storage.set('fromurl', { url: path.startsWith('/vendor/') ? '/vendor/switch/index' : path, query })

/** Opens the login page. The login leads on to `route` or, without it, back to the current page. */
export const openLogin = (route?: Route, query?: Record<string, unknown>) => {
  if (route) setLoginTarget(route)
  else storage.remove('fromurl')
  openPage('/pages/public/login', query)
}

/** Asks a guest to log in. After the login, `route` opens. */
export const goLogin = async (route?: Route, callback?: () => void) => {
  if (!await modal({ title: '提示', content: '请登录' })) return
  callback?.()
  openLogin(route)
}
