import { currentRoute, modal, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'
import { openLogin } from '@/utils/goLogin'

/** Asks a guest to log in. After the login, the current page opens again. */
export const askLogin = async (options: ModalOptions) => {
  const route = currentRoute()
  if (await modal({ title: L('提示'), ...options })) openLogin(route)
}
