import { clearLaunchArguments, launchArguments, openPage, parseQuery } from '@/shell'
import { readJson } from '@/utils/attempt'
import { getStoreParamsFromDeepLink, saveRegisterStoreId } from '@/utils/base'
import { openStore } from '@/utils/openStore'

const goods = ['productId', 'goodsId', 'shopType', 'liveId', 'isLive', 'u', 'scene']

/**
 * What people share, with the values that a link may hand to each page. Strangers make links, too:
 * no other page opens, least of all a form that only waits for a tap.
 */
const sharedPages = new Map(Object.entries({
  'standard/product/detail': goods,
  'standard/point/product/detail': goods,
  'standard/store/shopHomePage': ['vid', 'scene'],
  'extra/o2o/store/index': ['storeId'],
  'extra/svideo/videoPlayApp': ['video_id'],
  'extra/graphic/graphicDetail': ['video_id', 'scene'],
  'extra/live/livePlayApp': ['live_id', 'liveId', 'label_id', 'labelId', 'storeId', 'shopType'],
  'extra/tshou/mShop/shareShop': ['u', 'scene'],
  'standard/lottery/detail': ['drawId', 'scene'],
  'standard/rank/detail': ['rankId', 'scene'],
  'standard/rank/aggr': [],
  'standard/signIn/signIn': [],
  'pages/public/register': ['u', 'scene'],
  'pages/user/followTransfer': ['storeId', 'vid', 'vId', 'shopType', 'storeType', 'scene'],
}))

/** The live room's web path, as the phone's page is called. */
export const normalizeAppLivePath = (url?: unknown): string =>
  String(url ?? '').replace(/^\/?extra\/live\/livePlay(?=\?|$)/, 'extra/live/livePlayApp')

const openShared = (address: unknown) => {
  const [, path = '', search = ''] = /^\/?([^?]*)(.*)$/s.exec(normalizeAppLivePath(address))!
  const query = parseQuery(search)
  const names = sharedPages.get(path)
  if (names) openPage(`/${path}`, Object.fromEntries(names.map((name) => [name, query[name]])))
}

const openArguments = (text: string) => {
  const store = getStoreParamsFromDeepLink(text)
  if (store) {
    saveRegisterStoreId(store.storeId)
    return openStore(store.storeId, store.shopType)
  }
  const share = readJson<{ type?: unknown, data?: unknown } | null>(text)
  if (share?.type === 'share') openShared(share.data)
}

let opening: ReturnType<typeof setTimeout> | undefined

/** Opens the store or page whose link brought the app to the front, once, when the start has settled. */
export const checkAppShareArgument = () => {
  clearTimeout(opening)
  opening = setTimeout(() => {
    const text = launchArguments()
    clearRunTimeArg()
    if (text) openArguments(text)
  }, 500)
}

export const clearRunTimeArg = clearLaunchArguments
