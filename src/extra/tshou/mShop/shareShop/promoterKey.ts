import { storage } from '@/shell'
import { percentDecode } from '@/utils/base'

/** Whose shop a link or a scanned code leads to. A code also names the store that a new member registers with. */
export const readPromoter = ({ scene, u = '' }: Record<string, string | undefined>) => {
  if (!scene) return u
  const [promoter, storeId] = percentDecode(scene, 2).split(',')
  if (storeId) storage.set('storeId', storeId)
  return Number(promoter)
}
