import { modal, openPage, storage } from '@/shell'

/** Asks a guest to log in, to come back to the route afterwards. */
export const goLogin = async (route?: { path: string, query: Record<string, unknown> }, callback?: () => void) => {
  if (!await modal({ title: '提示', content: '请登录' })) return
  callback?.()
  if (route) storage.set('fromurl', { url: route.path, query: route.query })
  openPage('/pages/public/login')
}
