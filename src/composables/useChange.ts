import { watch } from 'vue'
import { onHide, onShow, useEvent, useOpenPage } from '@/shell'
import type { AppEvents } from '@/shell/events'
import { pause } from '@/utils/common'

/**
 * Calls `read` after any of the events `names`. If the page is hidden then, the call waits until the user returns to the page. Several events
 * at a time cause one call. With `onReturn`, every return to the page causes a call, for data that the server changes by itself.
 */
export const useChange = (names: (keyof AppEvents)[], read: () => unknown, { onReturn = false } = {}) => {
  const page = useOpenPage()
  let isStale = false
  const refresh = async () => {
    // Waits a moment, because the sender of the event may close this page, for example when the record was deleted and can't be read again.
    await pause(0)
    if (!isStale || !page.isShown || page.isLeaving) return
    isStale = false
    void read()
  }
  names.forEach((name) => useEvent(name, () => {
    isStale = true
    void refresh()
  }))
  watch(() => page.isLeaving, refresh)
  onShow(refresh)
  onHide(() => void (isStale ||= onReturn))
}
