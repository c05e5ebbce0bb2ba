import { storage } from '@/shell'

interface Entry { vid?: string, scene?: string }

/** The store that a page is opened for. A scanned code names it in `scene`, perhaps with one to be credited when a guest registers: "123,45". */
export const storeIdOf = ({ vid = '', scene }: Entry): string => {
  if (!scene) return vid
  const [storeId = '', registerStoreId] = scene.replace(/%2c/i, ',').split(',')
  if (registerStoreId) storage.set('storeId', registerStoreId)
  return String(Number(storeId) || '')
}
