import { editRelation } from '@/api/spreader'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { ifLost } from './ifLost'

/**
 * Credits the promoter who shared a link. For a guest, the promoter's code is stored until the login.
 * Resolves to false if the server hasn't received the code.
 */
export const thankPromoter = async (u: string | number) => {
  const answer = useStore().isMember ? await editRelation(u).catch(ifLost) : undefined
  if (answer?.state === 200) storage.remove('u')
  // The request may have found that the member's login has ended.
  else if (!useStore().isMember) storage.set('u', u)
  return answer !== undefined
}
