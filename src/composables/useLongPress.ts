import { onScopeDispose } from 'vue'

/** Long press on an element: `<article v-on="useLongPress(showMenu)">`. Lifting the finger afterwards causes no click. */
export const useLongPress = (action: () => void) => {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isDone = false
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop)

  return {
    pointerdownCapture: () => void (isDone = false),
    pointerdown() {
      stop()
      timer = setTimeout(() => {
        isDone = true
        action()
      }, 500)
    },
    pointerup: stop,
    pointerleave: stop,
    pointercancel: stop,
    contextmenu: (event: Event) => event.preventDefault(),
    clickCapture(event: Event) {
      if (isDone) event.stopPropagation()
      isDone = false
    },
  }
}
