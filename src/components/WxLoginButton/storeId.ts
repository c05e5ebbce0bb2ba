import { parseQuery, storage } from '@/shell'
import { percentDecode } from '@/utils/base'

/** Id of the store that a new member registers with. Links and scanned codes contain the id alone or in a query such as `storeId=12`. Both may be URL-encoded. */
export const normalizeStoreId = (value: unknown): string => {
  const text = percentDecode(String(value ?? ''), 2)
  if (!text.includes('=')) return text
  const pair = Object.entries(parseQuery(text)).find(([name]) => ['storeId', 'vid', 'vId'].includes(name))
  return pair ? pair[1] : text
}

export const getStorageStoreId = () => {
  const storeId = normalizeStoreId(storage.get('storeId'))
  if (storeId) storage.set('storeId', storeId)
  return storeId
}
