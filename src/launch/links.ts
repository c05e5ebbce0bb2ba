import type { ShopType } from '@/api/goods'
import { clearLaunchArguments, launchArguments, openPage, parseQuery } from '@/shell'
import { readJson } from '@/utils/attempt'
import { getStoreParamsFromDeepLink, saveRegisterStoreId } from '@/utils/base'
import { openStore } from '@/utils/openStore'

const goods = ['productId', 'goodsId', 'shopType', 'liveId', 'isLive', 'u', 'scene']

/**
 * Pages that a shared link may open, with the query parameters allowed for each. Links may come from strangers,
 * so they open no other page: a prefilled form, for example, could be submitted by a single tap.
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

/** Replaces the live room's web path by the path of the app's page. */
export const normalizeAppLivePath = (url?: unknown): string =>
  String(url ?? '').replace(/^\/?extra\/live\/livePlay(?=\?|$)/, 'extra/live/livePlayApp')

const openShared = (address: unknown) => {
  const [, path = '', search = ''] = /^\/?([^?]*)(.*)$/s.exec(normalizeAppLivePath(address))!
  const query = parseQuery(search)
  const names = sharedPages.get(path)
  if (!names) return
  // Links of same-city stores name the store in `storeId`, which the app saves at each start.
  saveRegisterStoreId(query.vid)
  openPage(`/${path}`, Object.fromEntries(names.map((name) => [name, query[name]])))
}

const openArguments = (text: string) => {
  const store = getStoreParamsFromDeepLink(text)
  if (store) {
    saveRegisterStoreId(store.storeId)
    return openStore(store.storeId, Number(store.shopType) as ShopType)
  }
  const share = readJson<{ type?: unknown, data?: unknown } | null>(text)
  if (share?.type === 'share') openShared(share.data)
}

let opening: ReturnType<typeof setTimeout> | undefined

/** Opens the store or page of the link that opened the app, after a short delay and only once. */
export const checkAppShareArgument = () => {
  clearTimeout(opening)
  opening = setTimeout(() => {
    const text = launchArguments()
    clearRunTimeArg()
    if (text) openArguments(text)
  }, 500)
}

export const clearRunTimeArg = clearLaunchArguments
