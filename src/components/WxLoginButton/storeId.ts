import { storage } from '@/shell'

/** The registration store as a link or scanned code left it: bare, encoded, or inside a query. */
export const normalizeStoreId = (value: unknown): string => {
  let text = String(value ?? '')
  for (let times = 0; times < 2; times++) {
    try {
      text = decodeURIComponent(text)
    } catch {
      break
    }
  }
  if (!text.includes('=')) return text
  const pair = text.split('&').map((part) => part.replace(/^\?/, '').split('=')).find(([name]) => ['storeId', 'vid', 'vId'].includes(name!))
  return pair ? pair[1]! : text
}

export const getStorageStoreId = () => {
  const storeId = normalizeStoreId(storage.get('storeId'))
  if (storeId) storage.set('storeId', storeId)
  return storeId
}
