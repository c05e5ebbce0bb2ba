import { watch } from 'vue'
import { messages } from './messages'
import { onStackChange } from './pages'

/** Nobody sees sooner what has come up under his finger. */
const pause = 500
const reach = 30

let changed = -pause
/** Something else has come to light: a page, a popup, or what lay below it. */
export const noteChange = () => void (changed = performance.now())

/** What a button says of itself, and whether it is on. Its numbers may count the taps. */
const lookOf = (button: Element | null) => button && [
  (button.ariaLabel ?? button.textContent)?.replace(/\d/g, ''), button.ariaPressed, (button.querySelector('[role=switch]') ?? button).ariaChecked,
].join()

/** What lies under the finger: a popup or a page, and perhaps a button on it. */
const thingsAt = (element: Element) => {
  const button = element.closest('button, label')
  return { surface: element.closest('.layers > *, .veil, .page'), button, look: lookOf(button) }
}

let last: ReturnType<typeof thingsAt> & { time: number, x: number, y: number } | undefined

/** Notes when something has come of the last tap: its button has turned over, or made room for another. */
const answers = new MutationObserver(() => {
  if (last?.button?.isConnected && lookOf(last.button) === last.look) return
  noteChange()
  answers.disconnect()
})
/** The button alone, and who stands beside it: a list that is drawn next to it is none of its business. */
const follow = (button: Element) => {
  answers.observe(button, { subtree: true, childList: true, characterData: true, attributeFilter: ['aria-label', 'aria-pressed', 'aria-checked'] })
  answers.observe(button.parentElement!, { childList: true })
}

/**
 * A tap belongs to what the finger saw. The second half of a double tap is meant for what the first one has closed, covered,
 * replaced or turned over: what came to light there must not take it, however long that took.
 */
export const ignoreStrayTaps = () => {
  onStackChange(noteChange)
  watch(() => [messages.questions.length, messages.choice], noteChange)
  addEventListener('click', (event) => {
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: time, clientX: x, clientY: y } = event
    const now = thingsAt(event.target as Element)
    const isOther = last && (now.surface !== last.surface || (now.button === last.button || last.button?.isConnected === false) && now.look !== last.look)
    const isStray = isOther && time - Math.max(changed, last!.time) < pause && Math.hypot(x - last!.x, y - last!.y) < reach
    if (!isStray) {
      last = { ...now, time, x, y }
      answers.disconnect()
      if (now.button) follow(now.button)
      return
    }
    event.preventDefault()
    event.stopPropagation()
  }, true)
}
