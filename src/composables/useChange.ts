import { watch } from 'vue'
import { onHide, onShow, useEvent, useOpenPage } from '@/shell'
import type { AppEvents } from '@/shell/events'
import { pause } from '@/utils/common'

/**
 * Calls `read` after one of the events `names`: at once while the page shows, otherwise when it shows again. Several events at a time cause
 * one call. With `onReturn`, every return to the page counts as an event, for data that the server changes by itself.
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
