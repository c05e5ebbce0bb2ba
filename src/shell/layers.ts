import { noteChange } from './doubleTaps'
import { pressBack } from './pages'

const isTextField = (element: Element) => element.matches('input, textarea, [contenteditable]')

/**
 * Manages the focus for screen readers and keyboards. `layers` is the element that contains the open popups. The newest popup gets the
 * focus, and nothing below it can be used. After it closes, the focus returns to the element that had it before.
 */
export const guardLayers = (layers: HTMLElement) => {
  let open: { layer: HTMLElement, before: Element | null }[] = []

  const changed = (changes: MutationRecord[]) => {
    noteChange()
    const added = changes.flatMap(({ addedNodes }) => [...addedNodes]).filter((node) => node instanceof HTMLElement && node.isConnected)
    const closed = open.filter(({ layer }) => !layer.isConnected)
    open = open.filter(({ layer }) => layer.isConnected)
    for (const layer of added as HTMLElement[]) open.push({ layer, before: document.activeElement })

    for (let below = layers.previousElementSibling; below; below = below.previousElementSibling) (below as HTMLElement).inert = open.length > 0
    open.forEach(({ layer }, index) => void (layer.inert = index < open.length - 1))
    if (added.length) enter(open.at(-1)!.layer)
    else if (closed.length) comeBack(closed[0]!.before)
  }
  new MutationObserver(changed).observe(layers, { childList: true })
  layers.addEventListener('keydown', ({ key }) => void (key === 'Escape' && pressBack()))
}

const enter = (layer: HTMLElement) => {
  if (layer.contains(document.activeElement)) return
  const dialog = layer.querySelector<HTMLElement>('[role$=dialog], [role=menu]') ?? layer
  dialog.tabIndex = -1
  dialog.focus({ preventScroll: true })
}

/** Returns the focus to the element that had it before. Text fields are left out, because the keyboard would open again. */
const comeBack = (before: Element | null) => {
  if (before instanceof HTMLElement && document.activeElement === document.body && !isTextField(before)) before.focus({ preventScroll: true })
}
