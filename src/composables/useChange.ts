import { watch } from 'vue'
import { onHide, onShow, useEvent, useOpenPage } from '@/shell'
import type { AppEvents } from '@/shell/events'
import { pause } from '@/utils/common'

/**
 * Reads again what has been changed, here or on another page: at once while this one shows, else when it is next seen. Several
 * changes at a time are read once. With `onReturn` every return to the page counts as one, for what the mall itself goes on with.
 */
export const useChange = (names: (keyof AppEvents)[], read: () => unknown, { onReturn = false } = {}) => {
  const page = useOpenPage()
  let isStale = false
  const refresh = async () => {
    // Who has made the change may lead on now: what is deleted, say, has nothing left to read.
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
