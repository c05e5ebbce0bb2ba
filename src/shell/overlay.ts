import { markRaw, type Component } from 'vue'
import { topPage, type Overlay } from './pages'

let lastId = 0

/**
 * Shows a component above the current page until it emits `done`, and resolves to that event's value;
 * undefined when the back key closes it, or the page is closed.
 */
export const layOver = <Answer>(view: Component, props: Record<string, unknown> = {}): Promise<Answer | undefined> =>
  new Promise((resolve) => {
    const page = topPage()
    if (!page) return resolve(undefined)
    const finish = (answer?: unknown) => {
      page.overlays.splice(0, page.overlays.length, ...page.overlays.filter((other) => other !== overlay))
      page.closers.splice(0, page.closers.length, ...page.closers.filter((other) => other !== close))
      page.hooks.unload.delete(close)
      resolve(answer as Answer | undefined)
    }
    const close = () => finish()
    const overlay: Overlay = { id: ++lastId, view: markRaw(view), props, finish }
    page.overlays.push(overlay)
    page.closers.push(close)
    page.hooks.unload.add(close)
  })
