import { storage } from '@/shell'
import { useStore } from '@/store'
import { percentDecode } from './encoding'

/** Storage key for the id of the store whose link brought a guest to the app. The id is sent when the guest registers or logs in. */
const registerStore = 'storeId'

const storePages: Record<string, string> = { '/standard/store/shopHomePage': '', '/extra/o2o/store/index': '2' }

/** Splits a URL; `search` keeps its "?". */
export const parseUrl = (url: string | undefined) => {
  const [, host = '', path = '', search = ''] = /^(?:.*?:\/\/)?([^/]*)([^?]*)(.*)$/s.exec(url ?? '') ?? []
  return { host, path, search }
}

/** Value of a URL's query parameter, whose name is case-insensitive. */
const queryValue = (url: string, name: string) => {
  const [, value = ''] = new RegExp(`[?&]${name}=([^&#]*)`, 'i').exec(url) ?? []
  return percentDecode(value.replaceAll('+', ' '))
}

const isStoreId = (text: string) => /^[1-9]\d*$/.test(text)

/** Finds a store's id in a value from a scanned code or link: it may be URL-encoded up to twice, or be part of a query. */
const normaliseStoreId = (value: unknown): string => {
  const text = percentDecode(String(value ?? '').trim(), 2)
  if (isStoreId(text)) return text
  const query = `?${text.replace(/^\?/, '')}`
  const id = queryValue(query, 'storeId') || queryValue(query, 'vid')
  return isStoreId(id) ? id : ''
}

/** Saves the store's id for a later registration; false when someone is logged in or the value contains no store id. */
export const saveRegisterStoreId = (value: unknown): boolean => {
  const id = useStore().hasLogin ? '' : normaliseStoreId(value)
  if (id) storage.set(registerStore, id)
  return Boolean(id)
}

/** Id of the store to send with a registration; empty if there is none. */
export const getRegisterStoreId = (): string => {
  const id = normaliseStoreId(storage.get(registerStore))
  if (id) storage.set(registerStore, id)
  return id
}

export const clearRegisterStoreId = () => storage.remove(registerStore)

interface StoreLink {
  storeId: string
  /** "2" is a same-city store. */
  shopType: string
}

const linkTo = (storeId: string, shopType: string): StoreLink | undefined => isStoreId(storeId) ? { storeId, shopType } : undefined

/** Whether a link comes from the app market. Such a link contains the app's own link as a parameter. */
const isMarketLink = (text: string) => /^https?:/i.test(text) && parseUrl(text).host.toLowerCase() === import.meta.env.VITE_MARKET_LINK_HOST

/** The store that a link opens; undefined if it opens none. */
export const getStoreParamsFromDeepLink = (text: string | undefined): StoreLink | undefined => {
  const outer = (text ?? '').trim()
  const isWrapped = isMarketLink(outer)
  const link = isWrapped ? queryValue(outer, 'android_schema') || queryValue(outer, 'ios_schema') : outer
  if (/^qorvu:\/\/store([/?#]|$)/i.test(link)) {
    return linkTo(queryValue(link, 'storeId'), queryValue(link, 'shopType') || (isWrapped ? queryValue(outer, 'shopType') : ''))
  }
  const { path, search } = parseUrl(link)
  const shopType = storePages[path]
  if (shopType === undefined) return undefined
  return linkTo(queryValue(search, 'storeId') || queryValue(search, 'vid'), queryValue(search, 'shopType') || shopType)
}
