import { storage } from '@/shell'

interface Entry { vid?: string, scene?: string }

/**
 * Returns the id of the store whose page is opened. A QR code has the id in `scene`, perhaps followed by the id of another store,
 * which gets the credit when a guest registers: "123,45".
 */
export const storeIdOf = ({ vid = '', scene }: Entry): string => {
  if (!scene) return vid
  const [storeId = '', registerStoreId] = scene.replace(/%2c/i, ',').split(',')
  if (registerStoreId) storage.set('storeId', registerStoreId)
  return String(Number(storeId) || '')
}
