import { storage } from '@/shell'
import { percentDecode } from '@/utils/base'

/** Reads the promoter's key from a link or a scanned code. A code also names the store that a new member registers with. */
export const readPromoter = ({ scene, u = '' }: Record<string, string | undefined>) => {
  if (!scene) return u
  const [promoter, storeId] = percentDecode(scene, 2).split(',')
  if (storeId) storage.set('storeId', storeId)
  return Number(promoter)
}
