import { onScopeDispose, ref, watch } from 'vue'
import { useLiveRoom } from '../room'

/** In ms: if following takes longer, `goOn` isn't called. */
const patience = 3000

/** Follows the streamer, then calls `goOn`, an action for followers only. */
export const useFollowFirst = (goOn: () => unknown) => {
  const room = useLiveRoom()
  const following = ref(false)
  let isWaiting = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const endFollow = () => {
    clearTimeout(timer)
    following.value = false
    isWaiting = false
  }
  onScopeDispose(endFollow)

  const requestFollow = () => {
    if (following.value || room.currentAuthorFollow) return
    following.value = true
    timer = setTimeout(endFollow, patience)
    void room.followAnchor()
  }
  const followAndGoOn = () => {
    if (room.currentAuthorFollow) return goOn()
    isWaiting = true
    return requestFollow()
  }
  watch(() => room.currentAuthorFollow, (isFollow) => {
    if (!isFollow) return
    const goesOn = isWaiting
    endFollow()
    if (goesOn) goOn()
  })
  return { requestFollow, followAndGoOn, endFollow }
}
