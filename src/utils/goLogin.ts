import { modal, openPage, storage } from '@/shell'

interface Route { path: string, query?: Record<string, unknown> }

/** Says where the next login leads. A seller's pages lie behind the change of identity. */
export const setLoginTarget = ({ path, query }: Route) =>
  storage.set('fromurl', { url: path.startsWith('/vendor/') ? '/vendor/switch/index' : path, query })

/** Opens the login, which leads on to the route afterwards; without one it goes back, wherever an earlier login was to lead. */
export const openLogin = (route?: Route, query?: Record<string, unknown>) => {
  if (route) setLoginTarget(route)
  else storage.remove('fromurl')
  openPage('/pages/public/login', query)
}

/** Asks a guest to log in, to come back to the route afterwards. */
export const goLogin = async (route?: Route, callback?: () => void) => {
  if (!await modal({ title: '提示', content: '请登录' })) return
  callback?.()
  openLogin(route)
}
