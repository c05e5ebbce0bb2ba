import { onShow, useEvent, useOpenPage } from '@/shell'
import type { AppEvents } from '@/shell/events'

/** Reads again what another page has changed: at once while this one shows, else when it is next seen. */
export const useChange = (names: (keyof AppEvents)[], read: () => unknown) => {
  const page = useOpenPage()
  let isStale = false
  const refresh = () => {
    isStale = !page.isShown
    if (!isStale) void read()
  }
  names.forEach((name) => useEvent(name, refresh))
  onShow(() => isStale && refresh())
}
