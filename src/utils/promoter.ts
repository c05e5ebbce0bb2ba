import { editRelation } from '@/api/spreader'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { ifLost } from './ifLost'

/** Credits the promoter who shared a link. For a guest, the promoter's code is stored until the login. */
export const thankPromoter = async (u: string | number) => {
  if (!useStore().isMember) return storage.set('u', u)
  const answer = await editRelation(u).catch(ifLost)
  if (answer?.state === 200) storage.remove('u')
}
