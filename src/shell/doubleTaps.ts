import { watch } from 'vue'
import { messages } from './messages'
import { onStackChange } from './pages'

/** Nobody sees sooner what has come up under his finger. */
const pause = 500
const reach = 30

let changed = -pause
/** Something else has come to light: a page, a popup, or what lay below it. */
export const noteChange = () => void (changed = performance.now())

const nameOf = (button: Element | null) => button?.ariaLabel ?? button?.textContent

/** What lies under the finger: a popup or a page, and perhaps a button on it. */
const thingsAt = (element: Element) => {
  const button = element.closest('button')
  return { surface: element.closest('.layers > *, .veil, .page'), button, name: nameOf(button) }
}

let last: ReturnType<typeof thingsAt> & { time: number, x: number, y: number } | undefined

/**
 * A tap belongs to what the finger saw. The second half of a double tap is meant for what the first one has closed, covered or
 * replaced: what came to light there must not take it, however long that took.
 */
export const ignoreStrayTaps = () => {
  onStackChange(noteChange)
  watch(() => [messages.questions.length, messages.choice], noteChange)
  addEventListener('click', (event) => {
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    const now = thingsAt(event.target as Element)
    const isOther = last && (now.surface !== last.surface || last.button?.isConnected === false && now.name !== last.name)
    const isStray = isOther && time - Math.max(changed, last!.time) < pause && Math.hypot(x - last!.x, y - last!.y) < reach
    if (!isStray) return void (last = { ...now, time, x, y })
    event.preventDefault()
    event.stopPropagation()
  }, true)
}
