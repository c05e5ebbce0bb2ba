import { openPage } from '@/shell'
import { L, getStoreParamsFromDeepLink, parseUrl, saveRegisterStoreId } from '@/utils/base'
import { msg } from '@/utils/common'
import { askForComputer } from '@/utils/computerLogin'
import { destinationOf } from '@/utils/decoLink'

/** Includes the pages whose links are on the posters that the app draws: goods, goods of the points mall, and invitations by promoters. */
const pages = ['/standard/product/detail', '/standard/point/product/detail', '/pages/public/register', '/pages/index/topic']

/** Page that a scanned code leads to, with its query. Undefined if the app has no such page. */
export const pageOfCode = (text: string): string | undefined => {
  const { path, search } = parseUrl(text)
  if (pages.includes(path) && search.length > 1) return path + search
  return search.includes('preview') && search.includes('id') ? `/pages/index/preview${search}` : undefined
}

/** Whether the code is a login code that the mall's website shows on a computer. */
const isComputerLogin = (text: string) => /^(?:[A-Za-z\d]-?)+$/.test(text)

/** Opens the page of a scanned code. If the code names a store, its id is saved for a later registration. */
export const openCode = (text: string) => {
  const info = getStoreParamsFromDeepLink(text)
  if (info) {
    saveRegisterStoreId(info.storeId)
    const { path, query } = destinationOf('blocks', 'store', { info })!
    openPage(path, query)
    return
  }
  if (isComputerLogin(text)) return askForComputer(text)
  const page = pageOfCode(text)
  if (page) openPage(page)
  else msg(L('二维码解析异常，请重试'))
}
