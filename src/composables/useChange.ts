import { nextTick } from 'vue'
import { onHide, onShow, useEvent, useOpenPage } from '@/shell'
import type { AppEvents } from '@/shell/events'

/**
 * Reads again what another page has changed: at once while this one shows, else when it is next seen. Several changes at a time
 * are read once. With `onReturn` every return to the page counts as one, for what the mall itself goes on with.
 */
export const useChange = (names: (keyof AppEvents)[], read: () => unknown, { onReturn = false } = {}) => {
  const page = useOpenPage()
  let isStale = false
  const refresh = async () => {
    await nextTick()
    if (!isStale || !page.isShown) return
    isStale = false
    void read()
  }
  names.forEach((name) => useEvent(name, () => {
    isStale = true
    void refresh()
  }))
  onShow(refresh)
  onHide(() => void (isStale ||= onReturn))
}
