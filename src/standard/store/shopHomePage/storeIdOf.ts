import { storage } from '@/shell'

interface Entry { vid?: string, scene?: string }

/**
 * The store that the page is opened for. A QR code has its id in `scene`,
 * perhaps with a second store that gets the credit when a guest registers: "123,45".
 */
export const storeIdOf = ({ vid = '', scene }: Entry): string => {
  if (!scene) return vid
  const [storeId = '', registerStoreId] = scene.replace(/%2c/i, ',').split(',')
  if (registerStoreId) storage.set('storeId', registerStoreId)
  return String(Number(storeId) || '')
}
