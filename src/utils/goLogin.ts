import { modal, openPage, storage } from '@/shell'

interface Route { path: string, query: Record<string, unknown> }

/** Opens the login, which leads on to the route afterwards; without one it goes back. */
export const openLogin = (route?: Route) => {
  if (route) storage.set('fromurl', { url: route.path, query: route.query })
  openPage('/pages/public/login')
}

/** Asks a guest to log in, to come back to the route afterwards. */
export const goLogin = async (route?: Route, callback?: () => void) => {
  if (!await modal({ title: '提示', content: '请登录' })) return
  callback?.()
  openLogin(route)
}
