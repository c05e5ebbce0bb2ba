import { currentRoute, modal, openPage, storage, type ModalOptions } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

/** Asks a guest to log in; the login comes back to this page. */
export const askLogin = async (options: ModalOptions) => {
  const route = currentRoute()
  if (!await modal({ title: L('提示'), ...options })) return
  storage.set('fromurl', { url: route?.path, query: route?.query })
  openPage('/pages/public/login')
}
